/*
 * Turns seconds or minutes into short text, counting negative input as zero and cutting off
 * fractions.
 */
#include "Tillwick.Game/ui/DurationTexts.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Quorvel::Tillwick {

// Once there are hours, the minutes appear even when zero: 3725 gives 1h 2m 5s and 3600 gives 1h
// 0m 0s.
std::string formatSeconds(float seconds) {
    const auto all = static_cast<std::int64_t>(std::max(seconds, 0.0F));
    const auto hours = all / 3600;
    const auto minutes = all / 60 % 60;
    std::string text;
    if (hours >= 1) text += std::to_string(hours) + "h ";
    if (hours >= 1 || minutes >= 1) text += std::to_string(minutes) + "m ";
    return text + std::to_string(all % 60) + "s ";
}

// 59.9 gives 59min, 60 gives 1h 0min, and less than a whole minute gives an empty text.
std::string formatMinutes(float minutes) {
    const auto all = static_cast<std::int64_t>(std::max(minutes, 0.0F));
    if (all >= 60) return std::to_string(all / 60) + "h " + std::to_string(all % 60) + "min";
    return all >= 1 ? std::to_string(all) + "min" : "";
}

} // namespace Quorvel::Tillwick
