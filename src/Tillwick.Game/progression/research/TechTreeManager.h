#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class GemShopManager;
class PlayerData;
class TechTreeRunner;
class UIState;

// The page of the research tree, with the player's tokens and gems, and ways to the map and the shop.
class TechTreeManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::int32_t> CurrentResearchTokens() const;
    Kiln::Stream<std::int32_t> CurrentGems() const;
    // Whether there is something to reset.
    Kiln::Stream<bool> HasResearched() const;
    // Sends "Reset" to the animator after a reset of the tree.
    Kiln::Stream<std::string> OnResetTechTree() const;

    void GoBackToMap();
    // Opens the shop, and this page again afterwards.
    void OpenGemShop();
    // Pays for research, or returns false: then the player is offered gems, and comes back here.
    bool SpendGems(std::int32_t price, const std::string& spendType);
    // Explains research, unless the player has already read it.
    void ShowTutorialPopup();

private:
    void Reopen();

    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const TechTreeRunner> _runner{*this};
    Kiln::Need<GameService> _game{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<GemShopManager> _shop{*this};
    Kiln::Ref<Kiln::SceneObject> _tutorialPopupParent;
};

} // namespace Quorvel::Tillwick
