/*
 * Matches the shop's scroll request with the item on this object, and clears the request when told
 * to.
 */
#include "Tillwick.Game/events/shop/EventShopContentScrollTarget.h"

#include "Tillwick.Game/events/shop/EventShopItemData.h"
#include "Tillwick.Game/events/shop/EventShopItemRunner.h"
#include "Tillwick.Game/events/shop/EventShopRunner.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventShopContentScrollTarget> listed;

Kiln::Stream<bool> EventShopContentScrollTarget::Requests() const {
    // Compares addresses, not IDs, so the runner and this object must refer to the same item data.
    // A null request matches no item.
    return _shop->ItemRunnerToScrollTo.Map(
        [this](const EventShopItemRunner* wanted) { return wanted && &wanted->ItemData == &*_item; });
}

void EventShopContentScrollTarget::ForgetRequest() { _shop->ItemRunnerToScrollTo.Set(nullptr); }

} // namespace Quorvel::Tillwick
