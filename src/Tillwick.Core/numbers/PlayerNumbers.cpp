#include "Tillwick.Core/numbers/PlayerNumbers.h"

#include "Tillwick.Core/numbers/BigString.h"

#include <fmt/format.h>

#include <algorithm>

namespace Quorvel::PlayerNumbers {

static char decimalSign = '.';

void UseDecimalSign(char sign) { decimalSign = sign; }

std::string Amount(BigDouble amount, int precision) {
    return Localized(BigString::ToString(amount, precision));
}

std::string Factor(BigDouble factor) { return Amount(factor) + "X"; }

std::string Duration(std::int64_t minutes) {
    const auto hours = minutes / 60, rest = minutes % 60;
    if (hours == 0) return fmt::format("{}m", rest);
    return rest == 0 ? fmt::format("{}h", hours) : fmt::format("{}h {}m", hours, rest);
}

std::string Localized(const Kiln::FormatValue& number) {
    std::string text = number.Text();
    std::ranges::replace(text, '.', decimalSign);
    return text;
}

} // namespace Quorvel::PlayerNumbers
