#pragma once

#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

// Brings events to the analytics partner, unless the settings say that nobody wants them.
class AnalyticsService {
public:
    AnalyticsService(IFirebaseAnalyticsAdapter& partner, const GameSettings& settings)
        : _partner(partner), _settings(settings) {}

    void TrackEvent(const std::string& name, const Kiln::Json& parameters) const {
        if (_settings.FirebaseAnalyticsEnabled) _partner.LogEvent(name, parameters);
    }

private:
    IFirebaseAnalyticsAdapter& _partner;
    const GameSettings& _settings;
};

} // namespace Quorvel::Tillwick
