#pragma once

#include <string>

namespace Quorvel::Tillwick {

// What must be known before there is an engine: the game's name and version, its folders, and the keys of its
// tables.
void SetUpGame(const std::string& dataPath);

} // namespace Quorvel::Tillwick
