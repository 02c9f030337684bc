#pragma once

#include "Kiln/base/Error.h"
#include "Tillwick.Core/data/JSONConverter.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

// One reader for each kind of field of a stored record:
//
//     record.Level = JSONExtracting::asInt(json, "Level", [] { return 1; });
//
// A missing field gives the default; so does one that does not fit, with a line in the log.
namespace Quorvel::JSONExtracting {

using Kiln::JSONObject;

bool asBool(const JSONObject& json, std::string_view name, const std::function<bool()>& orDefault);
float asFloat(const JSONObject& json, std::string_view name, const std::function<double()>& orDefault);
// The low 32 bits of a larger number; 0 for a number with a fraction, as asLong.
std::int32_t asInt(const JSONObject& json, std::string_view name,
                   const std::function<std::int32_t()>& orDefault);
std::int64_t asLong(const JSONObject& json, std::string_view name,
                    const std::function<std::int64_t()>& orDefault);
std::string asString(const JSONObject& json, std::string_view name,
                     const std::function<std::string()>& orDefault);
// Big numbers are stored as texts.
BigDouble asBigDouble(const JSONObject& json, std::string_view name,
                      const std::function<BigDouble()>& orDefault);
// The member itself, or a new empty value of that type.
JSONObject asJSONObject(const JSONObject& json, std::string_view name, JSONObject::Type expectedType);

// A field of any JSON type, as convert makes it. An error in convert gives the default.
template <class Convert, class OrDefault>
auto asCustom(const JSONObject& json, std::string_view name, const Convert& convert,
              const OrDefault& orDefault) {
    return JSONConverter::Get(json, name, convert, orDefault, JSONObject::Type::NULL_);
}

// The default for a field without which the caller can't go on: it raises an error.
template <class T> std::function<T()> toError(const JSONObject&, std::string message) {
    return
        [message = std::move(message)]() -> T { throw Kiln::Error("Could not get the field. " + message); };
}

} // namespace Quorvel::JSONExtracting
