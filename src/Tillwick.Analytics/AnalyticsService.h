#pragma once

#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

// Brings events to the analytics partner, unless the settings say that nobody wants them.
class AnalyticsService {
public:
    AnalyticsService(IFirebaseAnalyticsAdapter& partner, const GameSettings& settings)
        : _partner(partner), _settings(settings) {}

    void TrackEvent(const std::string& name, const EventParameters& parameters) const {
        TrackEvent(name, ToJson(parameters));
        if (_settings.DebugBuild) logEvent(name, parameters);
    }
    // With numbers among the parameters.
    void TrackEvent(const std::string& name, const Kiln::Json& parameters) const {
        if (_settings.FirebaseAnalyticsEnabled) _partner.LogEvent(name, parameters);
    }

    // Shows testers an event in the log, and tells nobody else.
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
