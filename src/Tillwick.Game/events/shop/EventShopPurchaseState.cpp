#include "Tillwick.Game/events/shop/EventShopPurchaseState.h"

namespace Quorvel::Tillwick {

Kiln::Json EventShopPurchaseState::ToJSON() const {
    Kiln::Json json(Kiln::Json::Kind::Object);
    json.Add("Id", ItemData->ID);
    json.Add("PurchasedAmount", PurchasedAmount.Value());
    return json;
}

} // namespace Quorvel::Tillwick
