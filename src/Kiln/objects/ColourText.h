#pragma once

#include "Kiln/objects/Vector.h"

#include <optional>
#include <string_view>

namespace Kiln {

// Reads "#rrggbb" or "#rrggbbaa".
std::optional<Colour> ParseColour(std::string_view text);

} // namespace Kiln
