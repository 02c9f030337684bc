#pragma once

#include "Kiln/canvas/Text.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class GameService;
class GemShopManager;
class IAPManager;
class ILocalizationService;
class UIState;
struct IAPItem;

// Shows how many gems are missing, and sells the smallest pack that has enough. The popup opens above any
// menu, which stays open so that the player can continue there.
class NotEnoughGemsPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    static NotEnoughGemsPopup& Of(const GameService& game);
    void OnDisabled() override { _purchase = {}; }

    void Open(int price);
    // Opens the popup. Sends true once the player has closed it, or has closed the thanks for gems bought in
    // it. If the player goes to the shop instead, sends true once no menu has been open for `pause` seconds.
    Kiln::Stream<bool> OpenUntilLeft(int price, double pause);
    void Close(const std::string& exitReason);
    // Opens the shop at the gem packs.
    void GoToShop();

private:
    static std::shared_ptr<const IAPItem> SmallestPackAbove(BigDouble gems);

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const IAPManager> _store{*this};
    Kiln::Need<GemShopManager> _shop{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::Text> _missing;
    Kiln::Ref<Kiln::SceneObject> _place;
    ObjectTemplate _pack;
    Kiln::Subscription _purchase;
};

} // namespace Quorvel::Tillwick
