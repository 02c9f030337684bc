#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;
class GemShopManager;
class ShoeboxAnalytics;
class UIState;
enum class MenuId;

// Opens the player's shoeboxes and sells more of them, on the main farm. Once in each visit to the shop it
// tells analytics that the player has scrolled as far as here.
class MainShopShoeboxContent : public Kiln::Component {
public:
    void Init(const GameService& game, const GemShopManager& gemShop, const UIState& uiState,
              const ShoeboxAnalytics& analytics);
    static constexpr auto Injection = &MainShopShoeboxContent::Init;
    void OnCreated() override;

private:
    void OnMenu(MenuId menu);
    bool IsSectionInView() const;
    void SendShopViewed();

    const GameService* _game = nullptr;
    const GemShopManager* _gemShop = nullptr;
    const UIState* _uiState = nullptr;
    const ShoeboxAnalytics* _analytics = nullptr;
    bool _wasSeen = false; // in this visit
    Kiln::Subscription _watch;
};

} // namespace Quorvel::Tillwick
