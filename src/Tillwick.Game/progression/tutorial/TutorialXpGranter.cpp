/*
 * Turns progress of the saved and the shown step into rewards from the TutorialRewards table,
 * where row N belongs to step N. At the start, Initialize makes up for missing experience; after
 * that, each new high of the saved step pays the goal just reached. Rewards of type unlock are
 * left out there and follow through EnsureFeatures when the shown step changes.
 */
#include "Tillwick.Game/progression/tutorial/TutorialXpGranter.h"

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <ranges>

namespace Quorvel::Tillwick {

void TutorialXpGranter::Initialize() {
    const auto& step = _game.Player.PlayerGoalStep;
    // Loading has completed this step and paid its experience, but not its gifts.
    if (_game.Player.ExitPlantingModeAutoCompletedOnLoad)
        GiveGifts(NumberOf(TutorialStep::exit_planting_mode));
    EnsureXp(step.Value());
    // WhereNewHigh swallows the present step, which EnsureXp has just covered, and a step that
    // falls from 3 to 2 and returns isn't paid again.
    _game.Farm->Add(WhereNewHigh(step).Subscribe([this](std::int32_t reached) {
        // Must come before the new reward, whose experience would otherwise hide a gap. A jump
        // from 3 to 6 first fills up rows 0 to 4, then pays row 5.
        EnsureXp(reached - 1); // steps may have been skipped
        GiveImmediateRewards(reached);
    }));
    _game.Farm->Add(_goals.VisualStep.Subscribe([this](std::int32_t shown) { GiveNextStepRewards(shown); }));
}

void TutorialXpGranter::GiveImmediateRewards(std::int32_t step) {
    // Reaching step N pays row N - 1, so step 0 has nothing to pay, nor has a step beyond the
    // table.
    if (step < 1 || step > static_cast<std::int32_t>(_game.TutorialRewards.size())) return;
    if (const auto xp = _game.TutorialRewards.at(static_cast<std::size_t>(step - 1)).XP; xp != 0)
        _rewards.GiveReward({RewardType::addToExp, xp}, IncomeType::Gameplay);
    GiveGifts(step - 1);
}

void TutorialXpGranter::GiveGifts(std::int32_t row) {
    for (const auto& reward : _game.TutorialRewards.at(static_cast<std::size_t>(row)).ExtraRewards)
        if (reward.Type != RewardType::unlock) _rewards.GiveReward(reward, IncomeType::Gameplay);
}

void TutorialXpGranter::EnsureXp(std::int32_t steps) {
    std::int32_t paid = 0;
    // A negative count isn't allowed for take, hence the lower limit; a count beyond the table
    // just ends with it. If the rows pay 40 in total and the player has 25, 15 are added; a
    // surplus is left alone.
    for (const auto& row : _game.TutorialRewards | std::views::take(std::max(steps, 0)))
        paid += row.XP;
    const float missing = static_cast<float>(paid) - _game.Player.Experience.Value();
    if (missing > 0) _rewards.GiveReward({RewardType::addToExp, missing}, IncomeType::Gameplay);
}

void TutorialXpGranter::GiveNextStepRewards(std::int32_t shownStep) {
    // Shown step 3 covers rows 0 to 2, while -1 covers none. Earlier rows are passed again on each
    // change.
    for (const auto& row : _game.TutorialRewards | std::views::take(std::max(shownStep, 0)))
        _rewards.EnsureFeatures(row.ExtraRewards);
}

} // namespace Quorvel::Tillwick
