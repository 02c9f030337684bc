#pragma once

#include "Kiln/json/Json.h"

#include <cstdint>
#include <string>

// Conversions of a single JSON value to the type of a member. Numbers, truth values and texts convert into
// each other: a fraction is rounded to the nearest whole number (halves to the even one), 0 is false, a text
// is parsed. What does not convert or does not fit raises a FormatError.
namespace Kiln {

bool JsonToBoolean(const Json& json);
// A whole number between the two bounds.
std::int64_t JsonToInteger(const Json& json, std::int64_t min, std::int64_t max);
double JsonToNumber(const Json& json);
std::string JsonToText(const Json& json);

} // namespace Kiln
