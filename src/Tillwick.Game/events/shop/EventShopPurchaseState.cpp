/*
 * Writes the item's ID and its count, so ItemData must not be null.
 */
#include "Tillwick.Game/events/shop/EventShopPurchaseState.h"

namespace Quorvel::Tillwick {

Kiln::Json EventShopPurchaseState::ToJSON() const {
    return Kiln::Json::Object({{"Id", ItemData->ID}, {"PurchasedAmount", PurchasedAmount.Value()}});
}

} // namespace Quorvel::Tillwick
