#pragma once

#include "Kiln/base/DateTime.h"
#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

namespace Quorvel::Tillwick {

struct Campaign;

// A package as it is offered, and its id in the store.
struct NoAdsSlotOffer : NoAdsPackage {
    std::string Sku;

    friend bool operator==(const NoAdsSlotOffer&, const NoAdsSlotOffer&) = default;
};

// A copy of what a campaign offers. Players get what they saw, even if the campaign changes meanwhile.
struct NoAdsOfferSnapshot {
    std::string CampaignId;
    std::string OfferId;
    Kiln::DateTime StartUtc;
    Kiln::DateTime EndUtc;
    NoAdsSlotOffer Package1;
    NoAdsSlotOffer Package2;
    NoAdsSlotOffer Lifetime;

    // The campaign must have a NoAdsOfferConfig.
    static NoAdsOfferSnapshot From(const Campaign& campaign);
    const NoAdsSlotOffer& Of(NoAdsSlot slot) const;
    // The package that the store sells under this id, or null.
    const NoAdsSlotOffer* TryFindSku(const std::string& sku) const;

    friend bool operator==(const NoAdsOfferSnapshot&, const NoAdsOfferSnapshot&) = default;
};

} // namespace Quorvel::Tillwick
