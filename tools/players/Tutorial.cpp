#include "Habits.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/farm/FarmScene.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static bool IsDone(TutorialStep step, const GameService& game) {
    const auto beds = game.Plots.UnlockedPlots.Size();
    const auto level = game.Player.Level.Value();
    const auto earned = game.CurrentLocation.GenerationLifeTimeEarnings.Value();
    const auto& carrots = *game.Plots.At(1).State;
    switch (step) {
    case TutorialStep::unlock_carrots:
        return beds >= 1;
    case TutorialStep::collect_coins_1:
        return earned >= 20;
    case TutorialStep::enter_planting_mode:
        return level >= 2;
    case TutorialStep::plant_carrots:
        return carrots.ProductionAmount.Value() >= 5;
    case TutorialStep::exit_planting_mode:
        return true;
    case TutorialStep::unlock_cows:
        return beds >= 2;
    case TutorialStep::collect_coins2:
        return earned >= 200;
    case TutorialStep::automate_carrots:
        return level >= 3 && carrots.Farmer.Value();
    case TutorialStep::cloud:
        return level >= 4;
    case TutorialStep::unlock_strawberries:
        return beds >= 4;
    case TutorialStep::sun:
        return level >= 5;
    case TutorialStep::unlock_blueberries:
        return beds >= 5;
    case TutorialStep::harvest:
        return beds >= 6;
    case TutorialStep::completed:
        return false;
    }
    return false;
}

void FollowTutorial(FarmScene& farm) {
    const auto& game = farm.Game();
    const auto& step = game.CurrentLocation.PlayerGoalStep;
    if (step.Value() < 0) step.Set(0);
    if (!IsDone(static_cast<TutorialStep>(step.Value()), game)) return;
    const auto& row = game.TutorialRewards.at(static_cast<std::size_t>(step.Value()));
    step.Set(step.Value() + 1);
    auto& rewards = farm.Get<RewardService>();
    rewards.GiveReward({RewardType::addToExp, row.XP}, IncomeType::Tutorial);
    for (const auto& reward : row.ExtraRewards)
        rewards.GiveReward(reward, IncomeType::Tutorial);
}

} // namespace Quorvel::Tillwick
