#pragma once

#include "Tillwick.Analytics/EventParameters.h"

#include <string>

namespace Quorvel::Tillwick {

enum class eBoxType { none, normal, rare, christmas };
enum class eGainType { none, ad, harvestSwipe, gemPurchase, coinPurchase, collectionSwipe };

// Sent when the player finds or buys shoeboxes. The detail is the crop that was swiped, the placement of the
// ad, or what was bought.
struct BoxGained {
    int BoxAmount = 1;
    eBoxType BoxType = eBoxType::normal;
    eGainType GainType = eGainType::none;
    std::string GainDetail;

    // For analytics.
    EventParameters asDictionary() const;
};

} // namespace Quorvel::Tillwick
