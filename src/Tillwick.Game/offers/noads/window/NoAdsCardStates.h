#pragma once

#include "Tillwick.Game/offers/noads/NoAdsOfferSnapshot.h"

#include <map>
#include <set>

namespace Quorvel::Tillwick {

enum class NoAdsCardState { Normal, Pending, Disabled };

// Nobody needs two of the packages: while the payment for one takes longer, the others can't be bought.
struct NoAdsCardStates {
    using States = std::map<NoAdsSlot, NoAdsCardState>;

    // A package that isn't offered any more stands where its product belongs.
    static States Of(const std::set<std::string>& pendingSkus, const NoAdsOfferSnapshot& offer);
};

} // namespace Quorvel::Tillwick
