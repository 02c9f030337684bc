/*
 * Each function hands JSONConverter::Get a conversion and the kind it needs. Get runs the
 * conversion only on a member of that kind, and otherwise asks orDefault, so the conversions here
 * needn't check the type.
 */
#include "Tillwick.Core/data/JSONExtracting.h"

#include <cmath>

namespace Quorvel::JSONExtracting {

using Kind = Json::Kind;

bool asBool(const Json& json, std::string_view name, const std::function<bool()>& orDefault) {
    return JSONConverter::Get(json, name, std::mem_fn(&Json::Boolean), orDefault, Kind::Boolean);
}

float asFloat(const Json& json, std::string_view name, const std::function<double()>& orDefault) {
    // Get works with double, the type that orDefault returns, so a stored number and a default are
    // both narrowed here.
    return static_cast<float>(
        JSONConverter::Get(json, name, std::mem_fn(&Json::Number), orDefault, Kind::Float));
}

std::int32_t asInt(const Json& json, std::string_view name, const std::function<std::int32_t()>& orDefault) {
    // For example, 4294967301, which is 2^32 + 5, becomes 5.
    const auto lowBits = [](const Json& field) { return static_cast<std::int32_t>(field.Integer()); };
    return JSONConverter::Get(json, name, lowBits, orDefault, Kind::Integer);
}

std::int64_t asLong(const Json& json, std::string_view name, const std::function<std::int64_t()>& orDefault) {
    return JSONConverter::Get(json, name, std::mem_fn(&Json::Integer), orDefault, Kind::Integer);
}

std::string asString(const Json& json, std::string_view name, const std::function<std::string()>& orDefault) {
    return JSONConverter::Get(json, name, std::mem_fn(&Json::Text), orDefault, Kind::String);
}

BigDouble asBigDouble(const Json& json, std::string_view name, const std::function<BigDouble()>& orDefault) {
    const auto parse = [](const Json& field) {
        const auto number = BigDouble::Parse(field.Text());
        // The error doesn't reach the caller: Get catches it, logs the text and returns the
        // default.
        if (!std::isfinite(number.numerator()))
            throw Kiln::FormatError("\"" + field.Text() + "\" isn't a finite number.");
        return number;
    };
    return JSONConverter::Get(json, name, parse, orDefault, Kind::String);
}

Json asJSONObject(const Json& json, std::string_view name, Kind expected) {
    const auto itself = [](const Json& field) { return field; };
    // The kind also shapes the default, so a missing array gives an empty array. With Kind::Null,
    // a member of any type is returned.
    return JSONConverter::Get(json, name, itself, [&] { return Json(expected); }, expected);
}

} // namespace Quorvel::JSONExtracting
