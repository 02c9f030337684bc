#pragma once

#include "Tillwick.Game/offers/noads/NoAdsAutoShowRecord.h"
#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

#include <map>
#include <vector>

namespace Quorvel::Tillwick {

class SaveKeys;

// What one payment has brought. Times are in ticks of the game's clock.
struct NoAdsGrant {
    static constexpr std::int64_t Never = Kiln::DateTime::maxTicks;

    NoAdsPackage Package;
    std::string TransactionId; // empty for what is known to be owned
    std::int64_t EndUtc = 0;   // of its own days, or Never
    bool IsEndTold = false;

    std::int64_t BeginUtc() const { return EndUtc - Package.Days * Kiln::ticksPerDay; }
    bool IsSamePayment(const NoAdsGrant& other) const;

    Kiln::Json ToJSON() const;
    static NoAdsGrant FromJSON(const Kiln::Json& json);
};

// What the save keeps about a game without ads.
struct NoAdsRecord {
    bool HasNonNoAdsPurchase = false;              // something else was bought for money
    std::vector<NoAdsGrant> Grants;                // the last ones, by their begins
    std::map<std::string, NoAdsPackage> LastKnown; // as last offered, by the products' ids in the store
    NoAdsAutoShowRecord AutoShow;

    void ListKeys(SaveKeys& keys);
    // The one that ends last, or an empty one.
    NoAdsGrant Last() const { return Grants.empty() ? NoAdsGrant() : Grants.back(); }
    // Days that would run beside others come after them. Of a payment that is there already, only whether its
    // end was told counts.
    void Add(const NoAdsGrant& grant);
    // Two farms of one player are about to become one: what was paid for on the other counts here, or what
    // was paid for here counts in the other's save.
    void Adopt(const NoAdsRecord& other);
    void KeepIn(Kiln::Json& save) const;
};

} // namespace Quorvel::Tillwick
