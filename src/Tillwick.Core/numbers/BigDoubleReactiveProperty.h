#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel {

// An amount that can be watched.
using BigDoubleReactiveProperty = Kiln::Property<BigDouble>;

} // namespace Quorvel
