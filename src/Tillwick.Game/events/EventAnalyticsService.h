#pragma once

#include "Tillwick.Game/analytics/GameAnalytics.h"

#include <cstdint>

namespace Quorvel::Tillwick {

class AnalyticsService;
class EventState;

// Words the reports about event farms.
class EventAnalyticsService {
public:
    EventAnalyticsService(GameAnalytics& analytics, const AnalyticsService& log)
        : _analytics(analytics), _log(log) {}

    // Adds how far the player has come there.
    static EventParameters EventStateToParams(const EventState& farm, EventParameters parameters = {});

    void TrackEvent(const std::string& name, const EventState& farm) const;
    // The position of the goal counts from 1.
    void TrackGoalCompleted(const EventState& farm, int goalPosition, int completedGoals,
                            std::int64_t nowTicks) const;
    // Only for the debug log.
    void logEvent(const std::string& name, const EventState& farm, EventParameters parameters) const;

private:
    GameAnalytics& _analytics;
    const AnalyticsService& _log;
};

} // namespace Quorvel::Tillwick
