#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/shop/store/IAPItem.h"

#include <memory>

namespace Quorvel::Tillwick {

// The products that are sold for money, from their table. IAPManager reads it again for each farm.
class IAPCatalog {
public:
    using Catalog = Kiln::Dictionary<std::string, std::shared_ptr<const IAPItem>>;

    // All products by their bundle ids.
    static inline Catalog Items;
    // Reads the table into Items.
    static void ReadItems();
    static Catalog parseIAPs();
    static std::set<std::string> ParseAvailableSegments(const std::string& text);
    // Returns the product with this bundle id, or with this id in the store. Null if there is none.
    static std::shared_ptr<const IAPItem> Find(const std::string& bundleId);
    static std::shared_ptr<const IAPItem> ResolveBySku(const std::string& storeProductId);
    // Returns the first product with this main reward, or null.
    static std::shared_ptr<const IAPItem> FirstWith(RewardType reward);
    // Returns the shop's gem pack with this number, from 1, or null.
    static std::shared_ptr<const IAPItem> GemPack(int number);
};

} // namespace Quorvel::Tillwick
