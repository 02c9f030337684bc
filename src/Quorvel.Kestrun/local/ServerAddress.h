#pragma once

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Tillwick.Core/Consts.h"

#include <string>
#include <string_view>

namespace Quorvel::Kestrun::Local {

// Which server the game talks to: the one that its settings name, or else the one that it brings along.
struct ServerAddress {
    static constexpr std::string_view Inside = "backend.invalid";

    explicit ServerAddress(const Kiln::Settings& settings)
        : Host(settings.Text(Consts::KestrunProductionServerHost, "")) {
        if (Host.empty()) Host = Inside;
    }

    bool IsInside() const { return Host == Inside; }
    // Where everything about the player's account is kept: another server has never heard of it.
    std::string DataPath() const {
        return Kiln::ApplicationFacts::Current().dataPath + (IsInside() ? "/backend" : "");
    }

    std::string Host;
};

} // namespace Quorvel::Kestrun::Local
