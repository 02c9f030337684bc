#pragma once

#include "Tillwick.Game/shop/store/CouponGrant.h"

#include <memory>

// Converts a product to the text kept with its purchase, and back.
namespace Quorvel::Tillwick::IapItemConverter {

inline constexpr const char* CouponStampField = "Coupon";

std::string Serialize(const IAPItem& item, const std::optional<CouponGrant>& coupon = {});
// Returns null if the text isn't a product, and logs errors.
std::shared_ptr<IAPItem> Deserialize(const std::string& text);
std::optional<CouponGrant> DeserializeCouponGrant(const std::string& text);

} // namespace Quorvel::Tillwick::IapItemConverter
