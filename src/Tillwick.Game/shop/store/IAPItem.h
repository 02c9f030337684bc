#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"
#include "Tillwick.Game/shop/store/IStore.h"

#include <cstdint>
#include <optional>
#include <set>

namespace Quorvel::Tillwick {

enum class IAPType { consumable, durable }; // a durable product is owned once

// A product that is sold for money. Those of the catalog never change: who sells one for a certain crop,
// event or price makes a copy.
struct IAPItem {
    std::string BundleId;       // its key in the catalog
    std::string StoreProductId; // its key in the store
    Tillwick::IAPType IAPType = Tillwick::IAPType::consumable;
    std::string Name; // the key of its title
    Tillwick::Reward Reward;
    std::vector<Tillwick::Reward> ExtraRewards; // with some of type none between them
    bool OnSale = false;
    std::string OldPriceId; // the product whose price is shown as the old one
    float ReferencePrice = 0;
    std::int32_t FixedPrice = 0;             // in cents, for statistics
    std::set<std::string> AvailableSegments; // of players who are offered it now and then
    // As the store tells it, some time after the start. Copies of the product share it.
    Kiln::Property<std::optional<Tillwick::StoreProduct>> StoreProduct;

    static Tillwick::IAPType toIAPType(const std::string& text);
    // "Title", "Description" and "Price" as the store tells them, or only "Error".
    std::map<std::string, std::string> asDictionary() const;
};

} // namespace Quorvel::Tillwick
