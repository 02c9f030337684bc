#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"

#include <cstdint>
#include <string>

// What the player reads for a large amount: "12.3K", "1.00aa", "150Aa".
namespace Quorvel::BigString {

// The amount's first digits, precision + 1 of them, and the suffix of its group. Precision is from 2 to 15.
std::string ToString(BigDouble d, int precision);

// The suffix of the groups from 10^93 on: Aa, Ab ... Az, Ba ... Zz, AAa.
std::string doubleLetterCurrency(std::int64_t exp);

} // namespace Quorvel::BigString
