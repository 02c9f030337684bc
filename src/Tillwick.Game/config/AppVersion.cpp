/*
 * Splits a dotted text and gives up at the first part that isn't a non-negative 32-bit number, so
 * "1.2.0" gives {1, 2, 0}, while "7" and "1.-2" give nothing.
 */
#include "Tillwick.Game/config/AppVersion.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/base/Text.h"

namespace Quorvel::Tillwick {

std::optional<std::vector<int>> ParseVersion(const std::string& text) {
    std::vector<int> numbers;
    for (const auto& part : Kiln::Split(text, '.')) {
        const auto number = Kiln::TryParse<std::int32_t>(part);
        if (!number || *number < 0) return std::nullopt;
        numbers.push_back(*number);
    }
    if (numbers.size() < 2 || numbers.size() > 4) return std::nullopt;
    return numbers;
}

} // namespace Quorvel::Tillwick
