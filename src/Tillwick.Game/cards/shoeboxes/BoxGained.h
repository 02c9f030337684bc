#pragma once

#include "Tillwick.Analytics/EventParameters.h"

#include <string>

namespace Quorvel::Tillwick {

enum class eBoxType { none, normal, rare, christmas };
enum class eGainType { none, ad, harvestSwipe, gemPurchase, coinPurchase, collectionSwipe };

// Tells that the player gained shoeboxes, and where: the detail is the crop that was swiped, the placement of
// the ad, or what was bought.
struct BoxGained {
    int BoxAmount = 1;
    eBoxType BoxType = eBoxType::normal;
    eGainType GainType = eGainType::none;
    std::string GainDetail;

    // For analytics.
    EventParameters asDictionary() const;
};

} // namespace Quorvel::Tillwick
