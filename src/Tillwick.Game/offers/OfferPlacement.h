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

// Those that a save names. An unknown one is left out and logged.
std::vector<OfferPlacement> JSONToOfferPlacements(const Kiln::Json& json);

} // namespace Quorvel::Tillwick
