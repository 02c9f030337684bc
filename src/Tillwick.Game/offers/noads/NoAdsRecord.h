#pragma once

#include "Tillwick.Game/offers/noads/NoAdsAutoShowRecord.h"
#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

#include <map>
#include <vector>

namespace Quorvel::Tillwick {

class SaveKeys;

// The No Ads days from one payment. Times are in ticks of the game's clock.
struct NoAdsGrant {
    static constexpr std::int64_t Never = Kiln::DateTime::maxTicks;

    NoAdsPackage Package;
    std::string TransactionId; // empty if the grant was restored from the owned product
    std::int64_t EndUtc = 0;   // the end of its own days, or Never
    bool IsEndTold = false;

    std::int64_t BeginUtc() const { return EndUtc - Package.Days * Kiln::ticksPerDay; }
    bool IsSamePayment(const NoAdsGrant& other) const;

    Kiln::Json ToJSON() const;
    static NoAdsGrant FromJSON(const Kiln::Json& json);
};

// The save's record of No Ads.
struct NoAdsRecord {
    bool HasNonNoAdsPurchase = false;              // anything else was bought for money
    std::vector<NoAdsGrant> Grants;                // the latest ones, sorted by their beginning
    std::map<std::string, NoAdsPackage> LastKnown; // as last offered, by their ids in the store
    NoAdsAutoShowRecord AutoShow;

    void ListKeys(SaveKeys& keys);
    // Returns the grant that ends last, or an empty one.
    NoAdsGrant Last() const { return Grants.empty() ? NoAdsGrant() : Grants.back(); }
    // Postpones later days where they would overlap with earlier ones. If the payment is already here, only
    // updates whether its end was reported.
    void Add(const NoAdsGrant& grant);
    // For merging two farms of one player: Adopt takes over what was paid for on the other farm, and AddTo
    // adds what was paid for here to the other farm's save.
    void Adopt(const NoAdsRecord& other);
    void AddTo(Kiln::Json& save) const;
};

} // namespace Quorvel::Tillwick
