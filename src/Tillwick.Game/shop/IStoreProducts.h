#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// What can be bought for money.
class IStoreProducts {
public:
    virtual ~IStoreProducts() = default;
    // Whether the store has told titles and prices.
    virtual Kiln::ReadOnlyProperty<bool> ProductDataFetched() const = 0;
};

} // namespace Quorvel::Tillwick
