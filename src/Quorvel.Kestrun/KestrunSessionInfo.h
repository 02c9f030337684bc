#pragma once

#include "Kiln/base/DateTime.h"
#include "Quorvel.Kestrun/core/SessionManager.h"

#include <optional>
#include <string>

namespace Quorvel::Kestrun {

// A snapshot of the session, for pages that show it.
struct KestrunSessionInfo {
    bool HasData = false;
    bool IsLoggedIn = false;
    std::optional<SessionManager::SessionState> State;
    std::string PlayerId; // the private id
    std::string Token;
    std::string Environment;
    std::optional<Kiln::DateTime> SessionExpirationTime;
    std::string DataPath;
};

} // namespace Quorvel::Kestrun
