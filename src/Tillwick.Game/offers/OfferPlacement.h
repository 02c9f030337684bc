#pragma once

#include "Kiln/json/JSONObject.h"

#include <vector>

namespace Quorvel::Tillwick {

// The moments at which a bundle is offered, each once.
enum class OfferPlacement {
    afterFirstSun,
    afterPlotSevenHarvest,
    afterPlotNineHarvest,
    afterPlotFivePurchase
};

// Reads which bundles were offered from a save.
class OfferManager {
public:
    // An unknown placement is left out and logged.
    static std::vector<OfferPlacement> JSONToOfferPlacements(const Kiln::JSONObject& json);
};

} // namespace Quorvel::Tillwick
