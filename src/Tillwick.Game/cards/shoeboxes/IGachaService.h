#pragma once

#include "Tillwick.Core/numbers/WeightedObject.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Gives out pieces of the crops' cards.
class IGachaService {
public:
    virtual ~IGachaService() = default;
    // One piece; of a crop that it draws itself when the name is empty. Unique ones are never had already.
    virtual void GivePieceToCrop(const std::string& cropName, bool unique) = 0;
    // The crops of which there are pieces, the common ones with the most weight.
    virtual std::vector<WeightedObject<std::string>> AvailablePlotWeights() const = 0;
};

} // namespace Quorvel::Tillwick
