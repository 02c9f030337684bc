#pragma once

#include "Tillwick.Game/offers/noads/NoAdsOfferSnapshot.h"

#include <map>
#include <set>

namespace Quorvel::Tillwick {

enum class NoAdsCardState { Normal, Pending, Disabled };

// Nobody needs two of the packages: while a payment for one is pending, the others can't be bought.
struct NoAdsCardStates {
    using States = std::map<NoAdsSlot, NoAdsCardState>;

    // A pending package that is no longer offered takes the slot of its product.
    static States Of(const std::set<std::string>& pendingSkus, const NoAdsOfferSnapshot& offer);
};

} // namespace Quorvel::Tillwick
