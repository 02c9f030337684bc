/*
 * Builds a location's settings from JSON field by field, with the defaults chosen by whether the
 * location is the main farm.
 */
#include "Tillwick.Game/config/LocationSettings.h"

#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Game/config/MainArguments.h"

namespace Quorvel::Tillwick {

LocationSettings LocationSettings::JSONToSettingsForLocation(std::string_view location,
                                                             const Kiln::Json& json) {
    // Every id other than "main" counts as an event, even an empty one.
    const bool isMain = location == MainArguments::DEFAULT_ID;
    return JSONToSettings(json, isMain ? DefaultMainLocationSettings() : DefaultEventLocationSettings());
}

LocationSettings LocationSettings::JSONToSettings(const Kiln::Json& json, const LocationSettings& defaults) {
    using namespace JSONExtracting;
    // Each field has its own fallback, so JSON with one key can leave the others at their
    // defaults. The initializers must keep the order in which the struct declares the fields.
    return {.EventFailedIAP = asString(json, "EventFailedIAP", [&] { return defaults.EventFailedIAP; }),
            .FastForwardIAP = asString(json, "FastForwardIAP", [&] { return defaults.FastForwardIAP; }),
            .WelcomeBackCooldown =
                asFloat(json, "WelcomeBackCooldown", [&] { return defaults.WelcomeBackCooldown; })};
}

} // namespace Quorvel::Tillwick
