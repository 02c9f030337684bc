#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The numbers of a version such as "1.2.0", of which there are two to four. Nothing for another text.
std::optional<std::vector<int>> ParseVersion(const std::string& text);

} // namespace Quorvel::Tillwick
