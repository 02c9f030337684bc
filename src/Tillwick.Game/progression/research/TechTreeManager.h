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

// The page of the research tree: what the player can pay with, and the ways out of it.
class TechTreeManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::int32_t> CurrentResearchTokens() const;
    Kiln::Stream<std::int32_t> CurrentGems() const;
    // Whether there is something to reset.
    Kiln::Stream<bool> HasResearched() const;
    // "Reset", for the animator, when the tree has been reset.
    Kiln::Stream<std::string> OnResetTechTree() const;

    void GoBackToMap();
    // The player comes back here from the shop.
    void OpenGemShop();
    // Pays for research. Who has too few gems is offered some, and comes back here.
    bool SpendGems(std::int32_t price, const std::string& spendType);
    // How research works, until the player has read it.
    void ShowTutorialPopup();

private:
    void ComeBack();

    Kiln::Need<const PlayerData> _player{*this};
    Kiln::Need<const TechTreeRunner> _runner{*this};
    Kiln::Need<GameService> _game{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<const GemShopManager> _shop{*this};
    Kiln::Ref<Kiln::SceneObject> _tutorialPopupParent;
};

} // namespace Quorvel::Tillwick
