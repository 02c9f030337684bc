/*
 * Watches the open menu together with the shown and the saved step, and reacts each time the farm
 * improvements menu becomes open on the automate_carrots step. The first such opening that finds
 * too few coins pays the difference; two flags in the player data record the opening and the
 * payment.
 */
#include "Tillwick.Game/progression/tutorial/TutorialShopTopUp.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

void TutorialShopTopUp::Initialize() {
    _game.Farm->Add(Kiln::CombineLatest(_uiState.MenuIdOpen, _goals.VisualStep, _game.Player.PlayerGoalStep,
                                        IsShopOpenOnAutomateCarrots)
                        .Distinct()
                        .Filter(RXExt::IsTrue)
                        .Subscribe([this](bool) { OnShopOpened(); }));
}

bool TutorialShopTopUp::IsShopOpenOnAutomateCarrots(MenuId openMenu, std::int32_t visualStep,
                                                    std::int32_t savedStep) {
    // Both steps must be 7. Once the goal is reached, the saved step is already 8 while 7 is still
    // shown, and no payment is due.
    constexpr auto step = NumberOf(TutorialStep::automate_carrots);
    return openMenu == MenuId::FarmImprovementsFullscreen && visualStep == step && savedStep == step;
}

void TutorialShopTopUp::OnShopOpened() {
    auto& player = _game.Player;
    player.AutomateCarrotsShopOpened = true;
    // The target is the 200 coins of the collect_coins2 goal: with 150 coins, 50 are missing.
    const auto missing = _goals.Items.at(static_cast<std::size_t>(TutorialStep::collect_coins2)).requirement -
                         player.Money.Value();
    // With enough coins, the top-up stays unused, so a later opening with fewer coins can still
    // pay it.
    if (player.AutomateCarrotsTopUpUsed || missing <= 0) return;
    player.AutomateCarrotsTopUpUsed = true;
    _rewards.GiveReward({RewardType::addToCoins, missing}, IncomeType::Tutorial);
}

} // namespace Quorvel::Tillwick
