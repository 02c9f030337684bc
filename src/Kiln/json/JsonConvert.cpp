#include "Kiln/json/JsonConvert.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/NumberText.h"

#include <cmath>

namespace Kiln {

namespace {

using Kind = JsonToken::Kind;

[[noreturn]] void Fail(const JsonToken& token, const char* target) {
    throw FormatError(std::string("Cannot map ") + token.KindName() + " to " + target + ".");
}

bool IsNumber(const JsonToken& token) { return token.Is(Kind::Integer) || token.Is(Kind::Float); }

// What a text says, as a T.
template <class T> T FromText(const JsonToken& token, const char* target) {
    const auto value = token.Is(Kind::String) ? TryParse<T>(token.Text()) : std::nullopt;
    if (!value) Fail(token, target);
    return *value;
}

std::int64_t Rounded(const JsonToken& token) {
    const double whole = std::nearbyint(token.Number()); // halves go to the even number
    if (!(std::abs(whole) < 9.2e18)) Fail(token, "Integer");
    return static_cast<std::int64_t>(whole);
}

} // namespace

bool JsonToBoolean(const JsonToken& token) {
    if (token.Is(Kind::Boolean)) return token.Boolean();
    if (IsNumber(token)) return token.Number() != 0;
    return FromText<bool>(token, "Boolean");
}

std::int64_t JsonToInteger(const JsonToken& token, std::int64_t min, std::int64_t max) {
    const std::int64_t value = token.Is(Kind::Integer)   ? token.Integer()
                               : token.Is(Kind::Float)   ? Rounded(token)
                               : token.Is(Kind::Boolean) ? token.Boolean()
                                                         : FromText<std::int64_t>(token, "Integer");
    if (value < min || value > max) throw FormatError(std::to_string(value) + " is out of range.");
    return value;
}

double JsonToNumber(const JsonToken& token) {
    if (IsNumber(token)) return token.Number();
    if (token.Is(Kind::Boolean)) return token.Boolean();
    return FromText<double>(token, "Float");
}

std::string JsonToText(const JsonToken& token) {
    if (token.Is(Kind::String)) return token.Text();
    if (token.Is(Kind::Integer)) return std::to_string(token.Integer());
    if (token.Is(Kind::Float)) return NumberText(token.Number());
    if (token.Is(Kind::Boolean)) return token.Boolean() ? "True" : "False";
    Fail(token, "String");
}

} // namespace Kiln
