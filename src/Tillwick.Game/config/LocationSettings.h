#pragma once

#include "Kiln/json/Json.h"

#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

// Settings that each farm can have for itself.
struct LocationSettings {
    // The products that complete an event's goals, after and before its end.
    std::string EventFailedIAP = "com.quorvel.brusk.iap.complete.event.failed";
    std::string FastForwardIAP = "com.quorvel.brusk.iap.complete.event.early";
    // Seconds away after which the player is welcomed back.
    float WelcomeBackCooldown = 600;

    static LocationSettings DefaultMainLocationSettings() { return {}; }
    static LocationSettings DefaultEventLocationSettings() { return {}; }

    // Returns the location's built-in settings with what the JSON overrides.
    static LocationSettings JSONToSettingsForLocation(std::string_view location, const Kiln::Json& json);
    static LocationSettings JSONToSettings(const Kiln::Json& json, const LocationSettings& defaults);

    bool operator==(const LocationSettings&) const = default;
};

} // namespace Quorvel::Tillwick
