#include "Tillwick.Game/ui/menus/MenuSlot.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupVisibilityRegistry.h"

namespace Quorvel::Tillwick {

static const Kiln::Stream<bool> never = Kiln::Just(false);

MenuSlot::MenuSlot(const GameService& game, const UIState& uiState, const PopupVisibilityRegistry& popups,
                   const IAPManager* store, const IAdService* ads)
    : IsMenuSlotFree(Kiln::CombineLatest(
                         game.IsSceneStarted, uiState.MenuOpen, popups.AnyVisible(),
                         store ? store->PurchaseInProgress : never, ads ? ads->FullScreenAdInFlight() : never,
                         [](bool started, const Menu::Handle& menu, bool popup, bool pays, bool watches) {
                             return started && menu == Menu::None && !popup && !pays && !watches;
                         })
                         .ToProperty()) {}

} // namespace Quorvel::Tillwick
