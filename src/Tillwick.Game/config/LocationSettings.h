#pragma once

#include "Kiln/json/Json.h"

#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

// What may be set for each farm by itself.
struct LocationSettings {
    // The products offered when an event is lost, and to end it early.
    std::string EventFailedIAP = "com.quorvel.brusk.iap.complete.event.failed";
    std::string FastForwardIAP = "com.quorvel.brusk.iap.complete.event.early";
    // Seconds. Who was away for longer is welcomed back.
    float WelcomeBackCooldown = 600;

    static LocationSettings DefaultMainLocationSettings() { return {}; }
    static LocationSettings DefaultEventLocationSettings() { return {}; }

    // The built-in settings of that location with what the object overrides.
    static LocationSettings JSONToSettingsForLocation(std::string_view location, const Kiln::Json& json);
    static LocationSettings JSONToSettings(const Kiln::Json& json, const LocationSettings& defaults);

    bool operator==(const LocationSettings&) const = default;
};

} // namespace Quorvel::Tillwick
