#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Tillwick.Core/Consts.h"

#include <string>
#include <string_view>

namespace Quorvel::Kestrun::Local {

// The server that the game uses: the one in its settings, or else the one inside the game.
struct ServerAddress {
    static constexpr std::string_view Inside = "backend.invalid";

    explicit ServerAddress(const Kiln::Settings& settings)
        : Host(settings.Text(Consts::KestrunProductionServerHost, "")) {
        if (Host.empty()) Host = Inside;
    }

    bool IsInside() const { return Host == Inside; }
    // The folder for account data. The server inside the game has a folder of its own, because other servers
    // don't know its accounts.
    std::string DataPath() const {
        return Kiln::ApplicationFacts::Current().dataPath + (IsInside() ? "/backend" : "");
    }

    std::string Host;
};

} // namespace Quorvel::Kestrun::Local
