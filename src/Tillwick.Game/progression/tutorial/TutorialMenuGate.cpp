/*
 * Combines the shown tutorial step, the planting mode, the open menu and the sun timer into one
 * flag. IsClearFor decides from their latest values, and Distinct passes the result on only when
 * it changes, so a running sun timer doesn't send it again with each tick.
 */
#include "Tillwick.Game/progression/tutorial/TutorialMenuGate.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

TutorialMenuGate::TutorialMenuGate(const TutorialPlayerGoals& goals, const GameService& game,
                                   const UIState& uiState)
    : IsClear(Kiln::CombineLatest(goals.VisualStep, game.UI->ToggleMenuOn, uiState.MenuIdOpen,
                                  game.Player.SunTimer.Map([](float seconds) { return seconds > 0; }),
                                  IsClearFor)
                  .Distinct()
                  .ToProperty()) {}

// The sun is checked first and overrides all else. With a menu open, only LegacyHUDManagerPopup is
// tolerated, and only with planting on during steps 2 to 4; the same popup at step 5 blocks the
// tutorial.
bool TutorialMenuGate::IsClearFor(std::int32_t visualStep, bool isPlanting, MenuId openMenu, bool isSunny) {
    if (isSunny) return false;
    if (openMenu == MenuId::None) return true;
    return openMenu == MenuId::LegacyHUDManagerPopup && isPlanting && IsPlantingModeStep(visualStep);
}

bool TutorialMenuGate::IsPlantingModeStep(std::int32_t visualStep) {
    return visualStep >= NumberOf(TutorialStep::enter_planting_mode) &&
           visualStep <= NumberOf(TutorialStep::exit_planting_mode);
}

} // namespace Quorvel::Tillwick
