/*
 * Cuts the seconds to whole ones, so that 59.9 counts as 59, and leaves the wording to TextUtils.
 * Only the long form adds a space here.
 */
#include "Tillwick.Game/ui/parts/DurationTexts.h"

#include "Tillwick.Core/data/TextUtils.h"

#include <cstdint>

namespace Quorvel::Tillwick {

std::string formatSeconds(float seconds) {
    return TextUtils::FormatSeconds(static_cast<std::int64_t>(seconds)) + " ";
}

std::string formatSecondsShort(float seconds) {
    return TextUtils::FormatSecondsShort(static_cast<std::int64_t>(seconds));
}

} // namespace Quorvel::Tillwick
