/*
 * Sets up a farm's state and answers from its goals, claim flag and end date whether rewards are
 * waiting and whether the farm is over.
 */
#include "Tillwick.Game/farm/EventState.h"

#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// PlayerGoalStep reads the member Config, because the parameter has been moved from by then;
// Config must stay declared before it.
EventState::EventState(std::shared_ptr<const EventConfig> config, AdHistory::Collection adsWatched)
    : Config(std::move(config)), AdsWatched(std::move(adsWatched)),
      PlayerGoalStep(Config->ID == EventConfig::MAIN_CONFIG()->ID ? 0 : NumberOf(TutorialStep::completed)) {}

bool EventState::HasRewardsWaiting() const {
    return !RewardsClaimed.Value() &&
           std::ranges::any_of(GoalStates, [](const auto& goal) { return goal->Completed.Value(); });
}

bool EventState::IsOver(Kiln::DateTime now) const {
    if (Config->EndDate() <= now || RewardsClaimed.Value()) return true;
    // all_of is true for an empty list, so without the first test a farm with no goals would be
    // over at once.
    return !GoalStates.empty() &&
           std::ranges::all_of(GoalStates, [](const auto& goal) { return goal->Completed.Value(); });
}

} // namespace Quorvel::Tillwick
