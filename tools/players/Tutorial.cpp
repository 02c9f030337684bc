#include "Farm.h"
#include "Habits.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static void OpenAndClose(Farm& farm, const std::string& button) {
    if (farm.TapIfSeen(button)) farm.PressBack();
}

void FollowTutorial(Farm& farm) {
    const auto& game = farm.Game();
    const auto& step = game.Player.PlayerGoalStep;
    if (farm.Get<TutorialPlayerGoals>().VisualStep.Value() != step.Value()) return; // step isn't shown yet

    const auto& carrots = game.Plots.At(1);
    switch (static_cast<TutorialStep>(step.Value())) {
    case TutorialStep::enter_planting_mode:
        return game.UI->ToggleMenuOn.Set(game.Player.Money.Value() >= carrots.StackPrice.Value());
    case TutorialStep::plant_carrots:
    case TutorialStep::exit_planting_mode:
        return game.UI->ToggleMenuOn.Set(false);
    case TutorialStep::cloud:
        return OpenAndClose(farm, "weather/cloud/button");
    case TutorialStep::sun:
        return OpenAndClose(farm, "weather/sun/button");
    default:
        return;
    }
}

} // namespace Quorvel::Tillwick
