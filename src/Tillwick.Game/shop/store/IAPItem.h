#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"
#include "Tillwick.Game/shop/store/IStore.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <set>

namespace Quorvel::Tillwick {

enum class IAPType { consumable, durable }; // a durable product can be bought once

// A product that is sold for money. Those in the catalog never change: code that sells one for a certain
// crop, event or price makes a copy.
struct IAPItem {
    std::string BundleId;       // its key in the catalog
    std::string StoreProductId; // its key in the store
    Tillwick::IAPType IAPType = Tillwick::IAPType::consumable;
    std::string Name; // the key of its title
    Tillwick::Reward Reward;
    std::vector<Tillwick::Reward> ExtraRewards; // may include some of type none
    bool OnSale = false;
    std::string OldPriceId; // the product whose price is shown as the old one
    float ReferencePrice = 0;
    std::int32_t FixedPrice = 0;             // in cents, for statistics and test payments
    std::set<std::string> AvailableSegments; // segments of players who get it as a recurring offer
    std::string SaleId;                      // tells sales of the same product apart; empty in the catalog
    std::optional<std::int32_t> NoAdsGems;   // gems that a sale of No Ads brings; empty in the catalog
    // The store's data, which arrives some time after the start. Copies of the product share it.
    std::shared_ptr<std::optional<Tillwick::StoreProduct>> StoreProduct =
        std::make_shared<std::optional<Tillwick::StoreProduct>>();

    static Tillwick::IAPType toIAPType(const std::string& text);
    // Returns the "Title", "Description" and "Price" from the store, or only an "Error".
    std::map<std::string, std::string> asDictionary() const;
};

} // namespace Quorvel::Tillwick
