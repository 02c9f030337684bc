#pragma once

#include "Kiln/base/Error.h"
#include "Tillwick.Core/data/JSONConverter.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

// One function for each type of field in a stored record:
//
//     record.Level = JSONExtracting::asInt(json, "Level", [] { return 1; });
//
// They return the default for a missing field, and for an invalid one, which is also logged.
namespace Quorvel::JSONExtracting {

using Kiln::Json;

bool asBool(const Json& json, std::string_view name, const std::function<bool()>& orDefault);
float asFloat(const Json& json, std::string_view name, const std::function<double()>& orDefault);
// asInt returns the low 32 bits of a larger number. Both functions return 0 for a number with a fraction.
std::int32_t asInt(const Json& json, std::string_view name, const std::function<std::int32_t()>& orDefault);
std::int64_t asLong(const Json& json, std::string_view name, const std::function<std::int64_t()>& orDefault);
std::string asString(const Json& json, std::string_view name, const std::function<std::string()>& orDefault);
// Big numbers are stored as texts.
BigDouble asBigDouble(const Json& json, std::string_view name, const std::function<BigDouble()>& orDefault);
// Returns the member, or an empty value of the expected kind.
Json asJSONObject(const Json& json, std::string_view name, Json::Kind expected);

// Reads a field of any JSON type with convert. Returns the default if convert raises an error.
template <class Convert, class OrDefault>
auto asCustom(const Json& json, std::string_view name, const Convert& convert, const OrDefault& orDefault) {
    return JSONConverter::Get(json, name, convert, orDefault, Json::Kind::Null);
}

// Returns a default that raises an error, for fields that the caller can't do without.
template <class T> std::function<T()> toError(const Json&, std::string message) {
    return
        [message = std::move(message)]() -> T { throw Kiln::Error("Could not get the field. " + message); };
}

} // namespace Quorvel::JSONExtracting
