#pragma once

#include <string>

namespace Quorvel::Tillwick {

class Diary;

// Whether the player's progress agrees with assets/Config/road.md. Prints differences to standard error.
bool KeepsToRoad(const std::string& player, const Diary& diary);

} // namespace Quorvel::Tillwick
