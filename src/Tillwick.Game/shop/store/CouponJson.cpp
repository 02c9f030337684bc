/*
 * Reads single fields of a JSON object without converting between types. The readers of texts,
 * long numbers and booleans share FindOf, which checks presence and type together, and the other
 * two add a condition to one of these.
 */
#include "Tillwick.Game/shop/store/CouponJson.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

static const Json* FindOf(const Json& json, std::string_view key, Json::Kind kind) {
    const auto* field = json.Find(key);
    return field && field->Is(kind) ? field : nullptr;
}

std::optional<std::string> CouponJson::TryReadString(const Json& json, std::string_view key) {
    const auto* field = FindOf(json, key, Json::Kind::String);
    return field ? std::optional(field->Text()) : std::nullopt;
}

std::optional<std::string> CouponJson::TryReadNonEmptyString(const Json& json, std::string_view key) {
    const auto text = TryReadString(json, key);
    // An empty text counts as missing, so a grant with an empty id can't be read.
    return text && !text->empty() ? text : std::nullopt;
}

std::optional<std::int64_t> CouponJson::TryReadLong(const Json& json, std::string_view key) {
    const auto* field = FindOf(json, key, Json::Kind::Integer);
    return field ? std::optional(field->Integer()) : std::nullopt;
}

std::optional<std::int32_t> CouponJson::TryReadInt(const Json& json, std::string_view key) {
    const auto number = TryReadLong(json, key);
    // Checked before the cast, which would change a number that doesn't fit: 2147483648 is one too
    // large and gives nothing.
    if (!number || !std::in_range<std::int32_t>(*number)) return std::nullopt;
    return static_cast<std::int32_t>(*number);
}

std::optional<bool> CouponJson::TryReadBool(const Json& json, std::string_view key) {
    const auto* field = FindOf(json, key, Json::Kind::Boolean);
    return field ? std::optional(field->Boolean()) : std::nullopt;
}

} // namespace Quorvel::Tillwick
