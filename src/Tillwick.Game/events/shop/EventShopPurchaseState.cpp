#include "Tillwick.Game/events/shop/EventShopPurchaseState.h"

namespace Quorvel::Tillwick {

Kiln::JsonObject EventShopPurchaseState::ToJSON() const {
    Kiln::JsonObject json(Kiln::JsonObject::Type::OBJECT);
    json.AddField("Id", ItemData->ID);
    json.AddField("PurchasedAmount", PurchasedAmount.Value());
    return json;
}

} // namespace Quorvel::Tillwick
