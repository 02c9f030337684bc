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

// Reads the moments from a save. Logs unknown ones and leaves them out.
std::vector<OfferPlacement> JSONToOfferPlacements(const Kiln::Json& json);

} // namespace Quorvel::Tillwick
