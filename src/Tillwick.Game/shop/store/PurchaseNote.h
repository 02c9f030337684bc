#pragma once

#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

namespace Quorvel::Tillwick {

// The save's record of a purchase, from the moment at which the player begins to buy until everything is
// delivered and acknowledged. It says what was promised. Without it, the catalog and the store's payload do.
// The payload may have been changed, so amounts come from the catalog. The payload only adds what a coupon
// brings, at most as much again, and the gems of No Ads, at most two for a cent.
//
// Coins and other rewards for one farm go to the farm on which they were bought. If another farm is shown, or
// a harvest is under way, a note that holds only those rewards waits.
struct PurchaseNote {
    std::string StoreProductId;
    std::string Contents; // as IapItemConverter writes them, with the coupon
    std::string Placement;
    int CalendarMonth = 0;
    std::optional<NoAdsPackage> NoAds;
    std::string TransactionId; // empty until the store has sent it
    std::string Farm = MainArguments::DEFAULT_ID;
    bool WaitsForFarm = false; // only holds rewards that wait for their farm
    bool IsReported = false;   // the sale was reported when an earlier farm got the purchase

    Kiln::Json ToJSON() const;
    static PurchaseNote FromJSON(const Kiln::Json& json);
    // Adds the note to the cloud's copy that replaces this save, if the note's payment may still arrive.
    void AddTo(Kiln::Json& save) const;
};

} // namespace Quorvel::Tillwick
