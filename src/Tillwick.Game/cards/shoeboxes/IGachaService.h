#pragma once

#include "Tillwick.Core/numbers/WeightedObject.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Gives the player pieces of crops' cards.
class IGachaService {
public:
    virtual ~IGachaService() = default;
    // Gives one piece. Draws the crop too if the name is empty. A unique piece is one that the card lacks.
    virtual void GivePieceToCrop(const std::string& cropName, bool unique) = 0;
    // The crops that a shoebox can bring, each with its weight in the draw.
    virtual std::vector<WeightedObject<std::string>> AvailablePlotWeights() const = 0;
};

} // namespace Quorvel::Tillwick
