#pragma once

#include "Kiln/json/Json.h"

#include <optional>

namespace Quorvel::Tillwick {

// Reads the fields of a saved coupon. Returns nothing for a field that is missing or of another type.
namespace CouponJson {

std::optional<std::string> TryReadString(const Kiln::Json& json, std::string_view key);
std::optional<std::string> TryReadNonEmptyString(const Kiln::Json& json, std::string_view key);
std::optional<std::int64_t> TryReadLong(const Kiln::Json& json, std::string_view key);
std::optional<std::int32_t> TryReadInt(const Kiln::Json& json, std::string_view key);
std::optional<bool> TryReadBool(const Kiln::Json& json, std::string_view key);

} // namespace CouponJson

} // namespace Quorvel::Tillwick
