#pragma once

#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

// Sends events to the analytics partner, if the settings allow it.
class AnalyticsService {
public:
    AnalyticsService(IFirebaseAnalyticsAdapter& partner, const GameSettings& settings)
        : _partner(partner), _settings(settings) {}

    void TrackEvent(const std::string& name, const EventParameters& parameters) const {
        TrackEvent(name, ToJson(parameters));
        if (_settings.DebugBuild) logEvent(name, parameters);
    }
    // For parameters that include numbers.
    void TrackEvent(const std::string& name, const Kiln::Json& parameters) const {
        if (_settings.FirebaseAnalyticsEnabled) _partner.LogEvent(name, parameters);
    }

    // Shows an event to testers in the log, without sending it.
    void logEvent(const std::string& name, const EventParameters& parameters) const {
        std::string line = " --- TRACK EVENT: " + name;
        for (const auto& [key, value] : parameters)
            line += "[" + key + "=" + value + "]";
        Debuggable::debug(*this, line);
    }

private:
    IFirebaseAnalyticsAdapter& _partner;
    const GameSettings& _settings;
};

} // namespace Quorvel::Tillwick
