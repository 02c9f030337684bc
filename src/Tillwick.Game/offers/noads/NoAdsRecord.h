#pragma once

#include "Tillwick.Game/offers/noads/NoAdsAutoShowRecord.h"
#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

#include <map>

namespace Quorvel::Tillwick {

class SaveKeys;

// What has been paid for. Times are in ticks of the game's clock.
struct NoAdsGrant {
    static constexpr std::int64_t Never = Kiln::DateTime::maxTicks;

    NoAdsPackage Package; // the last one
    std::string TransactionId;
    std::int64_t EndUtc = 0; // of all days that were bought, or Never
    bool IsEndTold = false;

    Kiln::Json ToJSON() const;
    static NoAdsGrant FromJSON(const Kiln::Json& json);
};

// What the save keeps about a game without ads.
struct NoAdsRecord {
    bool HasNonNoAdsPurchase = false; // something else was bought for money
    NoAdsGrant Grant;
    std::map<std::string, NoAdsPackage> LastKnown; // as last offered, by the products' ids in the store
    NoAdsAutoShowRecord AutoShow;

    void ListKeys(SaveKeys& keys);
    // Two farms of one player are about to become one: what was paid for on the other counts here, or what
    // was paid for here counts in the other's save. Of two grants the one that ends later stays.
    void Adopt(const NoAdsRecord& other);
    void KeepIn(Kiln::Json& save) const;
};

} // namespace Quorvel::Tillwick
