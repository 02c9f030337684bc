/*
 * Turns one JSON value into a C++ bool, integer, double or string. A matching kind is taken
 * directly. For the bool, integer and double targets, the remaining kinds go to FromText, which
 * parses strings and raises the FormatError for null, objects, arrays and Baked parts.
 */
#include "Kiln/json/JsonConvert.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/NumberText.h"

#include <cmath>

namespace Kiln {

namespace {

using Kind = Json::Kind;

[[noreturn]] void Fail(const Json& json, const char* target) {
    throw FormatError(std::string("Cannot map ") + json.KindName() + " to " + target + ".");
}

// Parses the text of a JSON string as a T.
template <class T> T FromText(const Json& json, const char* target) {
    // Other kinds yield nullopt too, so a wrong kind and an unparsable string end in the same
    // error.
    const auto value = json.Is(Kind::String) ? TryParse<T>(json.Text()) : std::nullopt;
    if (!value) Fail(json, target);
    return *value;
}

std::int64_t Rounded(const Json& json) {
    const double whole = std::nearbyint(json.Number()); // halves go to the even number
    // The negated test also catches NaN, which compares false. The bound lies just below 2^63,
    // about 9.223e18, so the cast can't overflow.
    if (!(std::abs(whole) < 9.2e18)) Fail(json, "Integer");
    return static_cast<std::int64_t>(whole);
}

} // namespace

bool JsonToBoolean(const Json& json) {
    if (json.Is(Kind::Boolean)) return json.Boolean();
    if (json.IsNumber()) return json.Number() != 0;
    return FromText<bool>(json, "Boolean");
}

std::int64_t JsonToInteger(const Json& json, std::int64_t min, std::int64_t max) {
    const std::int64_t value = json.Is(Kind::Integer)   ? json.Integer()
                               : json.Is(Kind::Float)   ? Rounded(json)
                               : json.Is(Kind::Boolean) ? json.Boolean()
                                                        : FromText<std::int64_t>(json, "Integer");
    // The bounds are inclusive and are checked after rounding: with a maximum of 255, 255.4
    // becomes 255 and passes, while 255.5 becomes 256 and fails.
    if (value < min || value > max) throw FormatError(std::to_string(value) + " is out of range.");
    return value;
}

double JsonToNumber(const Json& json) {
    if (json.IsNumber()) return json.Number();
    if (json.Is(Kind::Boolean)) return json.Boolean();
    return FromText<double>(json, "Float");
}

std::string JsonToText(const Json& json) {
    if (json.Is(Kind::String)) return json.Text();
    if (json.Is(Kind::Integer)) return std::to_string(json.Integer());
    if (json.Is(Kind::Float)) return NumberText(json.Number());
    if (json.Is(Kind::Boolean)) return json.Boolean() ? "True" : "False";
    Fail(json, "String");
}

} // namespace Kiln
