#include "Habits.h"
#include "Tillwick.Game/farm/FarmScene.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

void FollowTutorial(FarmScene& farm) {
    const auto& game = farm.Game();
    const auto& step = game.Player.PlayerGoalStep;
    if (step.Value() == TutorialStepRules::NotStartedStep) step.Set(0);
    auto& goals = farm.Get<TutorialPlayerGoals>();
    if (goals.VisualStep.Value() != step.Value()) goals.ShowNext();
    if (goals.VisualStep.Value() != step.Value()) return; // a level must be claimed first

    const auto& carrots = game.Plots.At(1);
    switch (static_cast<TutorialStep>(step.Value())) {
    case TutorialStep::enter_planting_mode:
        return game.UI->ToggleMenuOn.Set(game.Player.Money.Value() >= carrots.StackPrice.Value());
    case TutorialStep::plant_carrots:
    case TutorialStep::exit_planting_mode:
        return game.UI->ToggleMenuOn.Set(false);
    case TutorialStep::cloud:
        return game.UI->CloudEventShown.Set(true);
    case TutorialStep::sun:
        return game.UI->SunEventShown.Set(true);
    default:
        return;
    }
}

} // namespace Quorvel::Tillwick
