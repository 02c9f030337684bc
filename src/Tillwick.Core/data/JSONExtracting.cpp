#include "Tillwick.Core/data/JSONExtracting.h"

#include <cmath>

namespace Quorvel::JSONExtracting {

using Type = JSONObject::Type;

bool asBool(const JSONObject& json, std::string_view name, const std::function<bool()>& orDefault) {
    return JSONConverter::Get(json, name, std::mem_fn(&JSONObject::Bool), orDefault, Type::BOOL);
}

float asFloat(const JSONObject& json, std::string_view name, const std::function<double()>& orDefault) {
    return static_cast<float>(
        JSONConverter::Get(json, name, std::mem_fn(&JSONObject::Number), orDefault, Type::NUMBER));
}

std::int32_t asInt(const JSONObject& json, std::string_view name,
                   const std::function<std::int32_t()>& orDefault) {
    const auto lowBits = [](const JSONObject& field) { return static_cast<std::int32_t>(field.Integer()); };
    return JSONConverter::Get(json, name, lowBits, orDefault, Type::NUMBER);
}

std::int64_t asLong(const JSONObject& json, std::string_view name,
                    const std::function<std::int64_t()>& orDefault) {
    return JSONConverter::Get(json, name, std::mem_fn(&JSONObject::Integer), orDefault, Type::NUMBER);
}

std::string asString(const JSONObject& json, std::string_view name,
                     const std::function<std::string()>& orDefault) {
    return JSONConverter::Get(json, name, std::mem_fn(&JSONObject::Text), orDefault, Type::STRING);
}

BigDouble asBigDouble(const JSONObject& json, std::string_view name,
                      const std::function<BigDouble()>& orDefault) {
    const auto parse = [](const JSONObject& field) {
        const auto number = BigDouble::Parse(field.Text());
        if (std::isnan(number.numerator())) throw Kiln::FormatError("\"" + field.Text() + "\" is no number.");
        return number;
    };
    return JSONConverter::Get(json, name, parse, orDefault, Type::STRING);
}

JSONObject asJSONObject(const JSONObject& json, std::string_view name, Type expectedType) {
    const auto itself = [](const JSONObject& field) { return field; };
    return JSONConverter::Get(json, name, itself, [&] { return JSONObject(expectedType); }, expectedType);
}

} // namespace Quorvel::JSONExtracting
