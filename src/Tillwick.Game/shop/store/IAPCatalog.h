#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/shop/store/IAPItem.h"

#include <memory>

namespace Quorvel::Tillwick {

// The products that are sold for money, as their table lists them. The IAPManager reads it for each farm.
class IAPCatalog {
public:
    using Catalog = Kiln::Dictionary<std::string, std::shared_ptr<const IAPItem>>;

    // All products by their bundle ids.
    static inline Catalog Items;
    static Catalog parseIAPs();
    static std::set<std::string> ParseAvailableSegments(const std::string& text);
    // The product with this bundle id, or null, and the one that the store knows by this id.
    static std::shared_ptr<const IAPItem> Find(const std::string& bundleId);
    static std::shared_ptr<const IAPItem> ResolveBySku(const std::string& storeProductId);
    // The first product that is bought for this reward, or null.
    static std::shared_ptr<const IAPItem> FirstWith(RewardType reward);
    // One of the gem packs of the shop by its number, from 1, or null.
    static std::shared_ptr<const IAPItem> GemPack(int number);
};

} // namespace Quorvel::Tillwick
