#pragma once

#include "Tillwick.Game/analytics/GameAnalytics.h"

#include <cstdint>

namespace Quorvel::Tillwick {

class AnalyticsService;
class EventState;

// Sends reports about event farms.
class EventAnalyticsService {
public:
    EventAnalyticsService(GameAnalytics& analytics, const AnalyticsService& log)
        : _analytics(analytics), _log(log) {}

    // Adds the player's progress on the farm to the parameters.
    static EventParameters EventStateToParams(const EventState& farm, EventParameters parameters = {});

    void TrackEvent(const std::string& name, const EventState& farm) const;
    // The position of the goal counts from 1.
    void TrackGoalCompleted(const EventState& farm, int goalPosition, int completedGoals,
                            std::int64_t nowTicks) const;
    // Only writes to the debug log.
    void logEvent(const std::string& name, const EventState& farm, EventParameters parameters) const;

private:
    GameAnalytics& _analytics;
    const AnalyticsService& _log;
};

} // namespace Quorvel::Tillwick
