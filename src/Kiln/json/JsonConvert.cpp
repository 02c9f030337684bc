#include "Kiln/json/JsonConvert.h"

#include "Kiln/base/Error.h"
#include "Kiln/json/ShortestText.h"

#include <charconv>
#include <cmath>
#include <string_view>

namespace Kiln {

namespace {

using Kind = JsonToken::Kind;

[[noreturn]] void Fail(const JsonToken& token, const char* target) {
    throw FormatError(std::string("Cannot map ") + token.KindName() + " to " + target + ".");
}

std::string_view Trimmed(std::string_view text) {
    const auto begin = text.find_first_not_of(" \t\r\n");
    if (begin == std::string_view::npos) return {};
    return text.substr(begin, text.find_last_not_of(" \t\r\n") - begin + 1);
}

// Reads the whole text as a number.
template <class T> bool TryRead(std::string_view text, T& value) {
    text = Trimmed(text);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

} // namespace

bool JsonToBoolean(const JsonToken& token) {
    switch (token.GetKind()) {
    case Kind::Boolean:
        return token.Boolean();
    case Kind::Integer:
    case Kind::Float:
        return token.Number() != 0;
    case Kind::String: {
        const auto text = Trimmed(token.Text());
        if (text == "true" || text == "True") return true;
        if (text == "false" || text == "False") return false;
        break;
    }
    default:
        break;
    }
    Fail(token, "Boolean");
}

std::int64_t JsonToInteger(const JsonToken& token, std::int64_t min, std::int64_t max) {
    std::int64_t value = 0;
    switch (token.GetKind()) {
    case Kind::Boolean:
        value = token.Boolean();
        break;
    case Kind::Integer:
        value = token.Integer();
        break;
    case Kind::Float: {
        const double whole = std::nearbyint(token.Number());
        if (!(std::abs(whole) < 9.2e18)) Fail(token, "Integer");
        value = static_cast<std::int64_t>(whole);
        break;
    }
    case Kind::String:
        if (!TryRead(token.Text(), value)) Fail(token, "Integer");
        break;
    default:
        Fail(token, "Integer");
    }
    if (value < min || value > max) throw FormatError(std::to_string(value) + " is out of range.");
    return value;
}

double JsonToNumber(const JsonToken& token) {
    double value = 0;
    switch (token.GetKind()) {
    case Kind::Boolean:
        return token.Boolean();
    case Kind::Integer:
    case Kind::Float:
        return token.Number();
    case Kind::String:
        if (TryRead(token.Text(), value)) return value;
        break;
    default:
        break;
    }
    Fail(token, "Float");
}

std::string JsonToText(const JsonToken& token) {
    switch (token.GetKind()) {
    case Kind::Boolean:
        return token.Boolean() ? "True" : "False";
    case Kind::Integer:
        return std::to_string(token.Integer());
    case Kind::Float:
        return ShortestText(token.Number());
    case Kind::String:
        return token.Text();
    default:
        Fail(token, "String");
    }
}

} // namespace Kiln
