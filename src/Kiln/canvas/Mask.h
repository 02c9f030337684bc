#pragma once

#include "Kiln/objects/Component.h"

namespace Kiln {

// Clips its object and everything below to the object's rectangle.
class Mask : public Component {};

} // namespace Kiln
