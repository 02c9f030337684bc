#include "Tillwick.Core/data/JSONExtracting.h"

#include <cmath>

namespace Quorvel::JSONExtracting {

using Type = JsonObject::Type;

bool asBool(const JsonObject& json, std::string_view name, const std::function<bool()>& orDefault) {
    return JSONConverter::Get(json, name, std::mem_fn(&JsonObject::Bool), orDefault, Type::BOOL);
}

float asFloat(const JsonObject& json, std::string_view name, const std::function<double()>& orDefault) {
    return static_cast<float>(
        JSONConverter::Get(json, name, std::mem_fn(&JsonObject::Number), orDefault, Type::NUMBER));
}

std::int32_t asInt(const JsonObject& json, std::string_view name,
                   const std::function<std::int32_t()>& orDefault) {
    const auto lowBits = [](const JsonObject& field) { return static_cast<std::int32_t>(field.Integer()); };
    return JSONConverter::Get(json, name, lowBits, orDefault, Type::NUMBER);
}

std::int64_t asLong(const JsonObject& json, std::string_view name,
                    const std::function<std::int64_t()>& orDefault) {
    return JSONConverter::Get(json, name, std::mem_fn(&JsonObject::Integer), orDefault, Type::NUMBER);
}

std::string asString(const JsonObject& json, std::string_view name,
                     const std::function<std::string()>& orDefault) {
    return JSONConverter::Get(json, name, std::mem_fn(&JsonObject::Text), orDefault, Type::STRING);
}

BigDouble asBigDouble(const JsonObject& json, std::string_view name,
                      const std::function<BigDouble()>& orDefault) {
    const auto parse = [](const JsonObject& field) {
        const auto number = BigDouble::Parse(field.Text());
        if (std::isnan(number.numerator())) throw Kiln::FormatError("\"" + field.Text() + "\" is no number.");
        return number;
    };
    return JSONConverter::Get(json, name, parse, orDefault, Type::STRING);
}

JsonObject asJSONObject(const JsonObject& json, std::string_view name, Type expectedType) {
    const auto itself = [](const JsonObject& field) { return field; };
    return JSONConverter::Get(json, name, itself, [&] { return JsonObject(expectedType); }, expectedType);
}

} // namespace Quorvel::JSONExtracting
