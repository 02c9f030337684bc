#pragma once

#include <string>

// Short texts for durations on the HUD.
namespace Quorvel::Tillwick {

// "1h 2m 5s ", "59s ".
std::string formatSeconds(float seconds);
// Without the seconds of a long time: "1h 2m ", "2m 5s".
std::string formatSecondsShort(float seconds);

} // namespace Quorvel::Tillwick
