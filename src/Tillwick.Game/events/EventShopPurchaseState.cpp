/*
 * Writes a purchase count to JSON under its item's id. ItemData must be set, since it is
 * dereferenced.
 */
#include "Tillwick.Game/events/EventShopPurchaseState.h"

namespace Quorvel::Tillwick {

Kiln::JSONObject EventShopPurchaseState::ToJSON() const {
    Kiln::JSONObject json(Kiln::JSONObject::Type::OBJECT);
    json.AddField("Id", ItemData->ID);
    json.AddField("PurchasedAmount", PurchasedAmount.Value());
    return json;
}

} // namespace Quorvel::Tillwick
