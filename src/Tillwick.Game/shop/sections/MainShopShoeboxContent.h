#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;
class GemShopManager;
class ShoeboxAnalytics;
class UIState;
enum class MenuId;

// Opens the player's shoeboxes and sells more of them, on the main farm. Reports once per visit to the shop
// that the player has scrolled to this section.
class MainShopShoeboxContent : public Kiln::Component {
public:
    void OnCreated() override;

private:
    void OnMenu(MenuId menu);
    bool IsSectionInView() const;
    void SendShopViewed();

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const GemShopManager> _gemShop{*this};
    Kiln::Need<const UIState> _uiState{*this};
    Kiln::Need<const ShoeboxAnalytics> _analytics{*this};
    bool _wasSeen = false; // in this visit
    Kiln::Subscription _watch;
};

} // namespace Quorvel::Tillwick
