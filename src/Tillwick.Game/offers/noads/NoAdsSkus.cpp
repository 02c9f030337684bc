/*
 * Recognises No Ads products by the prefix of their bundle id and finds them by bundle id or store
 * id. A durable product is the lifetime one.
 */
#include "Tillwick.Game/offers/noads/NoAdsSkus.h"

#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

bool NoAdsSkus::IsNoAdsProduct(const IAPItem& item) {
    return item.BundleId.starts_with("com.quorvel.brusk.noads.");
}

bool NoAdsSkus::IsLifetime(const IAPItem& item) {
    return IsNoAdsProduct(item) && item.IAPType == IAPType::durable;
}

std::shared_ptr<const IAPItem> NoAdsSkus::TryGetProductByBundleId(const std::string& bundleId) {
    // The result shares ownership of the item, so it stays valid after this local table is gone.
    const auto products = IAPManager::parseIAPs();
    const auto* item = products.Find(bundleId);
    return item && IsNoAdsProduct(**item) ? *item : nullptr;
}

std::optional<NoAdsSlot> NoAdsSkus::TryGetSlot(const std::string& sku) {
    auto timed = NoAdsSlot::Package1;
    for (const auto& [_, item] : IAPManager::Items) {
        if (!IsNoAdsProduct(*item)) continue;
        if (item->StoreProductId == sku) return IsLifetime(*item) ? NoAdsSlot::Lifetime : timed;
        // Once one timed product has been passed, later ones count as Package2, so the order of
        // Items matters. Lifetime products don't move the slot on.
        if (!IsLifetime(*item)) timed = NoAdsSlot::Package2;
    }
    return std::nullopt;
}

} // namespace Quorvel::Tillwick
