/*
 * Answers questions about the sale of No Ads from the values passed in, and keeps no state. The
 * manager uses IsEligible and IsStoreReady as conditions for its icon.
 */
#include "Tillwick.Game/offers/noads/NoAdsOfferPolicy.h"

#include "Tillwick.Game/offers/noads/NoAdsOfferSnapshot.h"
#include "Tillwick.Game/offers/noads/NoAdsSkus.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// The start belongs to the offer but the end doesn't, so of two offers that meet at one instant
// just the later is live.
bool NoAdsOfferPolicy::IsLiveAt(const NoAdsOfferSnapshot& offer, Kiln::DateTime now) {
    return offer.StartUtc <= now && now < offer.EndUtc;
}

bool NoAdsOfferPolicy::IsEligible(Kiln::DateTime now, Kiln::DateTime installUtc, bool isTutorialDone,
                                  bool hasNoAds) {
    return isTutorialDone && now - installUtc >= EligibleAfterInstall && !hasNoAds;
}

static bool IsProductReady(const std::string& sku, const IAPManager& store) {
    const auto item = IAPManager::ResolveBySku(sku);
    // An unknown product isn't ready. One with a pending payment is, even without a price, so it
    // doesn't hold back the other packages.
    if (!item || store.PendingProducts.Contains(sku)) return item != nullptr;
    const auto& product = *item->StoreProduct;
    return product && !product->Price.empty();
}

bool NoAdsOfferPolicy::IsStoreReady(const NoAdsOfferSnapshot& offer, const IAPManager& store) {
    return std::ranges::all_of(NoAdsSlots,
                               [&](NoAdsSlot slot) { return IsProductReady(offer.Of(slot).Sku, store); });
}

std::set<std::string> NoAdsOfferPolicy::PendingSkus(const IAPManager& store) {
    std::set<std::string> skus;
    for (const auto& sku : store.PendingProducts)
        if (NoAdsSkus::TryGetSlot(sku)) skus.insert(sku);
    return skus;
}

} // namespace Quorvel::Tillwick
