#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"

#include <cstdint>
#include <string>

// The form in which players read large amounts: "12.3K", "1.00aa", "150Aa".
namespace Quorvel::BigString {

// Returns the first precision + 1 digits and the suffix. Precision must be from 2 to 15.
std::string ToString(BigDouble d, int precision);

// Returns the suffix for 10^exp, from 10^93 on: Aa, Ab ... Az, Ba ... Zz, AAa.
std::string doubleLetterCurrency(std::int64_t exp);

} // namespace Quorvel::BigString
