#pragma once

#include <string>

// Short texts for durations on the HUD.
namespace Quorvel::Tillwick {

// "1h 2m 5s ", "59s ".
std::string formatSeconds(float seconds);
// "1h 30min", "45min"; nothing below a minute.
std::string formatMinutes(float minutes);

} // namespace Quorvel::Tillwick
