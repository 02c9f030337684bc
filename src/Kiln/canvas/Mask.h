#pragma once

#include "Kiln/objects/Component.h"

namespace Kiln {

// Hides what reaches beyond its object's rectangle, there and below.
class Mask : public Component {};

} // namespace Kiln
