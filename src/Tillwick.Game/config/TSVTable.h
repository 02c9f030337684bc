#pragma once

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// A table of the game as it was read: rows of cells, the first row being the header.
using TSVRow = std::vector<std::string>;
using TSVTable = std::vector<TSVRow>;

} // namespace Quorvel::Tillwick
