#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/ui/menus/Menu.h"

namespace Quorvel::Tillwick {

class GameService;
class RewardService;
class TutorialPlayerGoals;
class UIState;

// When the tutorial sends the player to the shop for the first farmer, pays the missing coins, once.
class TutorialShopTopUp : public Kiln::IInitializable {
public:
    TutorialShopTopUp(GameService& game, RewardService& rewards, const TutorialPlayerGoals& goals,
                      const UIState& uiState)
        : _game(game), _rewards(rewards), _goals(goals), _uiState(uiState) {}
    void Initialize() override;

private:
    static bool IsShopOpenOnAutomateCarrots(MenuId openMenu, std::int32_t visualStep, std::int32_t savedStep);
    void OnShopOpened();

    GameService& _game;
    RewardService& _rewards;
    const TutorialPlayerGoals& _goals;
    const UIState& _uiState;
};

} // namespace Quorvel::Tillwick
