/*
 * Ties a shop item to an observable count of purchases, which the shop raises and views follow.
 */
#pragma once

#include "Kiln/json/Json.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/events/shop/EventShopItemData.h"

#include <memory>
#include <vector>

namespace Quorvel::Tillwick {

// How often the player has bought an item.
class EventShopPurchaseState {
public:
    using List = std::vector<std::shared_ptr<EventShopPurchaseState>>;

    // Leaves ItemData null. It must be set before ToJSON, which reads the ID through it.
    EventShopPurchaseState() = default;
    EventShopPurchaseState(std::shared_ptr<const EventShopItemData> item, std::int32_t amount)
        : ItemData(std::move(item)), PurchasedAmount(amount) {}

    std::shared_ptr<const EventShopItemData> ItemData;
    Kiln::Property<std::int32_t> PurchasedAmount{0};

    Kiln::Json ToJSON() const;
};

} // namespace Quorvel::Tillwick
