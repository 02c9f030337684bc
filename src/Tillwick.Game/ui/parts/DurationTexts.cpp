#include "Tillwick.Game/ui/parts/DurationTexts.h"

#include "Tillwick.Core/data/TextUtils.h"

#include <algorithm>
#include <cstdint>

namespace Quorvel::Tillwick {

std::string formatSeconds(float seconds) {
    return TextUtils::FormatSeconds(static_cast<std::int64_t>(seconds)) + " ";
}

std::string formatMinutes(float minutes) {
    const auto all = static_cast<std::int64_t>(std::max(minutes, 0.0F));
    if (all >= 60) return std::to_string(all / 60) + "h " + std::to_string(all % 60) + "min";
    return all >= 1 ? std::to_string(all) + "min" : "";
}

} // namespace Quorvel::Tillwick
