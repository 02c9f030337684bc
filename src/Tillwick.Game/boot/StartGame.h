#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Where the game keeps its files on this machine.
std::string DefaultDataPath();

// What must be known before there is an engine: the game's name and version, its folders, and the keys of its
// tables.
void SetUpGame(const std::string& dataPath);

} // namespace Quorvel::Tillwick
