#include "Tillwick.Game/offers/noads/NoAdsSkus.h"

#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

bool NoAdsSkus::IsNoAdsProduct(const IAPItem& item) {
    return item.BundleId.starts_with("com.quorvel.brusk.noads.");
}

bool NoAdsSkus::Fits(const IAPItem& item, NoAdsSlot slot) {
    return IsNoAdsProduct(item) && (item.IAPType == IAPType::durable) == (slot == NoAdsSlot::Lifetime);
}

std::shared_ptr<const IAPItem> NoAdsSkus::Find(const std::string& bundleId) {
    const auto products = IAPManager::parseIAPs();
    const auto* item = products.Find(bundleId);
    return item && IsNoAdsProduct(**item) ? *item : nullptr;
}

} // namespace Quorvel::Tillwick
