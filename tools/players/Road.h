#pragma once

#include <string>

namespace Quorvel::Tillwick {

class Diary;

// Whether the player got on as assets/Config/road.md wants it. What did not fit goes to standard error.
bool KeepsToRoad(const std::string& player, const Diary& diary);

} // namespace Quorvel::Tillwick
