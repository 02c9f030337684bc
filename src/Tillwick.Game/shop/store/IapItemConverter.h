#pragma once

#include "Tillwick.Game/shop/store/CouponGrant.h"

#include <memory>

// A product as a text, which goes with its purchase.
namespace Quorvel::Tillwick::IapItemConverter {

inline constexpr const char* CouponStampField = "Coupon";

std::string Serialize(const IAPItem& item, const std::optional<CouponGrant>& coupon = {});
// Null for a text that is no product, which is logged.
std::shared_ptr<IAPItem> Deserialize(const std::string& text);
std::optional<CouponGrant> DeserializeCouponGrant(const std::string& text);

} // namespace Quorvel::Tillwick::IapItemConverter
