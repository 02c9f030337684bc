/*
 * Copies a campaign's No Ads terms into plain values and finds a package in that copy by slot or
 * by store id. From reads the campaign's config and fills the three slots through one lambda, and
 * lookups by id go through Of, so both ways lead to the same three fields.
 */
#include "Tillwick.Game/offers/noads/NoAdsOfferSnapshot.h"

#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"
#include "Tillwick.Game/offers/noads/NoAdsSkus.h"
#include "Tillwick.Game/shop/store/IAPItem.h"

namespace Quorvel::Tillwick {

NoAdsOfferSnapshot NoAdsOfferSnapshot::From(const Campaign& campaign) {
    const auto& content = campaign.As<NoAdsOfferConfig>();
    const auto offer = [&](NoAdsSlot slot) {
        const auto& terms = content.Of(slot);
        // A duration configured for the lifetime package is ignored: with DurationDays 30 it still
        // gets 0.
        const auto days = slot == NoAdsSlot::Lifetime ? 0 : terms.DurationDays;
        return NoAdsSlotOffer{{slot, days, terms.Gems, campaign.CampaignId, content.OfferId},
                              NoAdsSkus::TryGetProductByBundleId(terms.BundleId)->StoreProductId};
    };
    return {campaign.CampaignId,        content.OfferId,
            campaign.StartTimeUtc,      campaign.EndTimeUtc,
            offer(NoAdsSlot::Package1), offer(NoAdsSlot::Package2),
            offer(NoAdsSlot::Lifetime)};
}

const NoAdsSlotOffer& NoAdsOfferSnapshot::Of(NoAdsSlot slot) const {
    return slot == NoAdsSlot::Package1 ? Package1 : slot == NoAdsSlot::Package2 ? Package2 : Lifetime;
}

// The pointer leads into this snapshot, so it is valid only while the snapshot lives and isn't
// overwritten.
const NoAdsSlotOffer* NoAdsOfferSnapshot::TryFindSku(const std::string& sku) const {
    for (const auto slot : NoAdsSlots)
        if (Of(slot).Sku == sku) return &Of(slot);
    return nullptr;
}

} // namespace Quorvel::Tillwick
