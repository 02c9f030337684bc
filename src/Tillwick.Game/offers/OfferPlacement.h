#pragma once

#include "Kiln/json/Json.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The moments at which a bundle is offered, each once.
enum class OfferPlacement {
    afterFirstSun,
    afterPlotSevenHarvest,
    afterPlotNineHarvest,
    afterPlotFivePurchase
};

// Knows the bundles, and reads from a save which were offered.
class OfferManager {
public:
    // An unknown placement is left out and logged.
    static std::vector<OfferPlacement> JSONToOfferPlacements(const Kiln::Json& json);
    // Whether it is one of the bundles that come with the fifth bed.
    static bool IsPlotFiveOffer(const std::string& bundleId);
};

} // namespace Quorvel::Tillwick
