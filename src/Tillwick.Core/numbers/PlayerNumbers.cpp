#include "Tillwick.Core/numbers/PlayerNumbers.h"

#include "Tillwick.Core/numbers/BigString.h"

#include <algorithm>

namespace Quorvel::PlayerNumbers {

static char decimalSign = '.';

void UseDecimalSign(char sign) { decimalSign = sign; }

std::string Amount(BigDouble amount, int precision) {
    return Localized(BigString::ToString(amount, precision));
}

std::string Factor(BigDouble factor) { return Amount(factor) + "X"; }

std::string Localized(const Kiln::FormatValue& number) {
    std::string text = number.Text();
    std::ranges::replace(text, '.', decimalSign);
    return text;
}

} // namespace Quorvel::PlayerNumbers
