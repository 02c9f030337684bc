#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// The products that are sold for money.
class IStoreProducts {
public:
    virtual ~IStoreProducts() = default;
    // Whether the store has sent titles and prices.
    virtual Kiln::ReadOnlyProperty<bool> ProductDataFetched() const = 0;
};

} // namespace Quorvel::Tillwick
