/*
 * Swaps the player's signs into texts made with a point; the signs are shared state, so UseSigns
 * affects only texts made after it.
 */
#include "Tillwick.Core/numbers/PlayerNumbers.h"

#include "Tillwick.Core/numbers/BigString.h"

#include <algorithm>
#include <utility>

namespace Quorvel::PlayerNumbers {

static char decimalSign = '.';
static std::string percentFormat = "{0}%";

void UseSigns(char sign, std::string percent) {
    decimalSign = sign;
    percentFormat = std::move(percent);
}

std::string Amount(BigDouble amount, int precision) {
    return Localized(BigString::ToString(amount, precision));
}

std::string Factor(BigDouble factor) { return Amount(factor) + "X"; }

std::string Percent(const Kiln::FormatValue& number) {
    const std::string text = Localized(number);
    // The minus is taken off first, so that it stays in front of a leading sign: with "%{0}", -20
    // becomes "-%20" and not "%-20".
    const std::size_t digits = text.starts_with('-') ? 1 : 0;
    return text.substr(0, digits) + Kiln::Format(percentFormat, text.substr(digits));
}

std::string Localized(const Kiln::FormatValue& number) {
    std::string text = number.Text();
    std::ranges::replace(text, '.', decimalSign);
    return text;
}

} // namespace Quorvel::PlayerNumbers
