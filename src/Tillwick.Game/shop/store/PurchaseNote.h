#pragma once

#include "Tillwick.Game/config/MainArguments.h"
#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

namespace Quorvel::Tillwick {

// What the save keeps of a sale, from the moment at which the player begins to buy until everything is
// delivered and the store has heard of it. Only this says what was promised: the text that the store keeps
// may have been changed.
//
// Coins and other things that belong to one farm go to that on which they were bought. When another one is
// shown, or its season is about to end, a note that holds only them waits.
struct PurchaseNote {
    std::string StoreProductId;
    std::string Contents; // as IapItemConverter writes them, with the coupon
    std::string Placement;
    int CalendarMonth = 0;
    std::optional<NoAdsPackage> NoAds;
    std::string TransactionId; // empty until the store has told it
    std::string Farm = MainArguments::DEFAULT_ID;
    bool IsPaid = false; // the rest waits for its farm

    Kiln::Json ToJSON() const;
    static PurchaseNote FromJSON(const Kiln::Json& json);
    // Adds the note to the save of another farm, as long as its payment may still come.
    void KeepIn(Kiln::Json& save) const;
};

} // namespace Quorvel::Tillwick
