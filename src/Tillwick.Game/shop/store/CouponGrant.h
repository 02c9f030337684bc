#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/json/Json.h"

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Quorvel::Tillwick {

struct IAPItem;

// Recognises gem packs among the products.
namespace EligibleGemPacks {
// All packs of the shop, and those among them that coupons make bigger.
inline constexpr std::array<std::string_view, 8> GemShopBundleIds{
    "com.quorvel.brusk.iap1", "com.quorvel.brusk.iap2", "com.quorvel.brusk.iap3", "com.quorvel.brusk.iap4",
    "com.quorvel.brusk.iap5", "com.quorvel.brusk.iap6", "com.quorvel.brusk.iap7", "com.quorvel.brusk.iap8"};
inline constexpr std::array<std::string_view, 4> BundleIds{
    "com.quorvel.brusk.iap1", "com.quorvel.brusk.iap2", "com.quorvel.brusk.iap3", "com.quorvel.brusk.iap7"};
// Whether coupons make the pack bigger.
bool Contains(const IAPItem& item);
// Returns the pack's number in the shop, 1 to 8, or 0.
int PackNumber(const IAPItem& item);
// Whether it is one of the shop's packs.
bool IsGemShopPack(const IAPItem& item);
} // namespace EligibleGemPacks

namespace CouponMath {
std::int64_t BaseGemsOf(const IAPItem& item);
std::int64_t BoostedGems(std::int64_t baseGems, int bonusPercent);
} // namespace CouponMath

// The bonus of a coupon, as it was when the player began to buy a pack. It is checked again when the pack is
// delivered.
struct CouponGrant {
    static constexpr std::int32_t MinBonusPercent = 1;
    static constexpr std::int32_t MaxBonusPercent = 100;
    // How much longer than the campaign a payment may take.
    static constexpr Kiln::TimeSpan DeferredApprovalWindow{7 * Kiln::ticksPerDay};

    std::string CampaignId;
    std::string OfferId;
    std::string BundleId;
    std::int32_t BonusPercent = 0;
    std::int64_t BaseGems = 0;
    std::int64_t GrantedGems = 0;
    std::int64_t BoughtAtUtcTicks = 0;
    std::int64_t CampaignEndUtcTicks = 0;

    Kiln::Json ToJSON() const;
    static std::optional<CouponGrant> FromJSON(const Kiln::Json& json);

    bool IsValidFor(const IAPItem& item, Kiln::DateTime paidAt) const;
    // Returns the bonus in a purchase's payload, if it is valid for the product and the time of payment.
    static std::optional<CouponGrant> Resolve(const std::string& payload, const IAPItem& item,
                                              Kiln::DateTime paidAt);
    // Returns the gems in the pack, with or without a bonus.
    static std::int64_t MainRewardGems(const IAPItem& item, const std::optional<CouponGrant>& grant);

    friend bool operator==(const CouponGrant&, const CouponGrant&) = default;
};

} // namespace Quorvel::Tillwick
