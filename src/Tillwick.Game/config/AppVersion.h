#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Returns the two to four numbers of a version such as "1.2.0", or nothing if the text isn't one.
std::optional<std::vector<int>> ParseVersion(const std::string& text);

} // namespace Quorvel::Tillwick
