#pragma once

#include "Kiln/base/Format.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <string>

// Numbers as players read them, with the signs of their language. Files, reports and logs use
// NumberText and BigString, whose texts are the same everywhere.
namespace Quorvel::PlayerNumbers {

// Sets the decimal sign and the format of a percentage, such as "{0}%".
void UseSigns(char decimalSign, std::string percent);

// An amount as BigString writes it: "12.3K", or "12,3K".
std::string Amount(BigDouble amount, int precision = 2);
// A factor by which something is multiplied: "2X".
std::string Factor(BigDouble factor);
// "20%", or "20 %"; below zero "-20%", or "-%20".
std::string Percent(const Kiln::FormatValue& number);
// The text of any other number: "1.5", or "1,5".
std::string Localized(const Kiln::FormatValue& number);

} // namespace Quorvel::PlayerNumbers
