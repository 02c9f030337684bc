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

// Tells how many gems are missing, and sells the smallest pack that brings them. The popup lies over any menu
// and leaves it open, so that the player can go on there.
class NotEnoughGemsPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    static NotEnoughGemsPopup& Of(const GameService& game);
    void OnDisabled() override { _purchase = {}; }

    void Open(int price);
    // Opens it, and tells once when the player is through with it: has bought gems and been thanked, has
    // closed it, or has been to the shop and nothing has been open for the pause.
    Kiln::Stream<bool> OpenUntilLeft(int price, double pause);
    void Close(const std::string& exitReason);
    // Shows all packs.
    void GoToShop();

private:
    static std::shared_ptr<const IAPItem> SmallestPackAbove(BigDouble gems);

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const IAPManager> _store{*this};
    Kiln::Need<const GemShopManager> _shop{*this};
    Kiln::Need<UIState> _uiState{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::Text> _missing;
    Kiln::Ref<Kiln::SceneObject> _place;
    ObjectTemplate _pack;
    Kiln::Subscription _purchase;
};

} // namespace Quorvel::Tillwick
