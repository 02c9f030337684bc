#include "Tillwick.Game/events/EventAnalyticsService.h"

#include "Kiln/base/TimeSpan.h"
#include "Tillwick.Analytics/AnalyticsService.h"
#include "Tillwick.Game/farm/EventState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

EventParameters EventAnalyticsService::EventStateToParams(const EventState& farm,
                                                          EventParameters parameters) {
    const auto completed =
        std::ranges::count_if(farm.GoalStates, [](const auto& goal) { return goal->Completed.Value(); });
    parameters.emplace_back("EventID", farm.ID());
    parameters.emplace_back("Rewards", completed);
    parameters.emplace_back("EventCurrency", GameAnalytics::DigitsOf(farm.CumulativePrestigePoints.Value()));
    parameters.emplace_back("EventHarvestsDone", farm.HarvestsDone.Value());
    return parameters;
}

void EventAnalyticsService::TrackEvent(const std::string& name, const EventState& farm) const {
    _analytics.TrackSideEvent(name, farm, EventStateToParams(farm));
}

void EventAnalyticsService::TrackGoalCompleted(const EventState& farm, int goalPosition, int completedGoals,
                                               std::int64_t nowTicks) const {
    const std::int64_t start = farm.EventStartTime.Value();
    const std::int64_t hours = start == 0 ? 0 : (nowTicks - start) / Kiln::ticksPerHour;
    _analytics.TrackSideEvent("Goal_Completed", farm,
                              {{"id", std::to_string(goalPosition)},
                               {"Hours_Active", std::to_string(hours)},
                               {"Goals_Completed", std::to_string(completedGoals)}});
}

void EventAnalyticsService::logEvent(const std::string& name, const EventState& farm,
                                     EventParameters parameters) const {
    _log.logEvent(name, EventStateToParams(farm, std::move(parameters)));
}

} // namespace Quorvel::Tillwick
