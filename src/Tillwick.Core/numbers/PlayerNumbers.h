#pragma once

#include "Kiln/base/Format.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <cstdint>
#include <string>

// Numbers as players read them, with the decimal sign of their language. Files, reports and logs use
// NumberText and BigString, whose texts are the same everywhere.
namespace Quorvel::PlayerNumbers {

void UseDecimalSign(char sign);

// An amount as BigString has it: "12.3K", or "12,3K".
std::string Amount(BigDouble amount, int precision = 2);
// By how much something is multiplied: "2X".
std::string Factor(BigDouble factor);
// How long something lasts: "3h 36m", "24h", "45m". Countdowns are texts of TextUtils.
std::string Duration(std::int64_t minutes);
// The text of any other number: "1.5", or "1,5".
std::string Localized(const Kiln::FormatValue& number);

} // namespace Quorvel::PlayerNumbers
