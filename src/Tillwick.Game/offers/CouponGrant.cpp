/*
 * Works out and checks the extra gems that a coupon adds to the purchase of a gem pack. A grant
 * travels as JSON: Resolve gets it from the purchase's payload, compares it with the item and the
 * time, and drops it if anything doesn't match. MainRewardGems then takes the grant's amount or,
 * without a grant, the item's base amount.
 */
#include "Tillwick.Game/offers/CouponGrant.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/shop/store/IAPItem.h"
#include "Tillwick.Game/shop/store/IapItemConverter.h"

#include <algorithm>
#include <array>
#include <string_view>

namespace Quorvel::Tillwick {

using Kiln::Json;

int EligibleGemPacks::PackNumber(const IAPItem& item) {
    constexpr std::string_view stem = "com.quorvel.brusk.iap";
    const std::string_view id = item.BundleId;
    // The length is checked too, so back() is the one character after the stem: a 7 there gives 7,
    // while 9 or 12 gives 0.
    if (id.size() != stem.size() + 1 || !id.starts_with(stem)) return 0;
    const int number = id.back() - '0';
    return number >= 1 && number <= 8 ? number : 0;
}

bool EligibleGemPacks::IsGemShopPack(const IAPItem& item) { return PackNumber(item) > 0; }

bool EligibleGemPacks::Contains(const IAPItem& item) {
    // PackNumber returns 0 for other items, and 0 isn't in this list, so they don't match. Packs
    // 4, 5, 6 and 8 are gem packs too, but take no coupon.
    constexpr std::array packs{1, 2, 3, 7};
    return std::ranges::count(packs, PackNumber(item)) > 0;
}

std::int64_t CouponMath::BaseGemsOf(const IAPItem& item) { return item.Reward.Amount.ToLong(); }

std::int64_t CouponMath::BoostedGems(std::int64_t baseGems, int bonusPercent) {
    // Adding 50 before the division rounds to the nearest gem: with 10 percent, 25 gems give (2750
    // + 50) / 100 = 28, and 24 gems give 26.
    return (baseGems * (bonusPercent + 100) + 50) / 100;
}

Json CouponGrant::ToJSON() const {
    Json json(Json::Kind::Object);
    json.Add("CampaignId", CampaignId);
    json.Add("OfferId", OfferId);
    json.Add("BundleId", BundleId);
    json.Add("BonusPercent", BonusPercent);
    json.Add("BaseGems", BaseGems);
    json.Add("GrantedGems", GrantedGems);
    json.Add("BoughtAtUtcTicks", BoughtAtUtcTicks);
    json.Add("CampaignEndUtcTicks", CampaignEndUtcTicks);
    return json;
}

std::optional<CouponGrant> CouponGrant::FromJSON(const Json& json) {
    // The JSON of a default grant serves as the list of required names. A field added to ToJSON is
    // thus required here too, and JSON saved without it is turned down.
    const auto whole = CouponGrant().ToJSON();
    const auto isThere = [&json](const auto& field) { return json.Has(field.name); };
    if (!std::ranges::all_of(whole.Members(), isThere)) return std::nullopt;
    const auto text = [&json](const char* name) { return json.Find(name)->Text(); };
    const auto number = [&json](const char* name) { return json.Find(name)->Integer(); };
    return CouponGrant{text("CampaignId"),         text("OfferId"),
                       text("BundleId"),           static_cast<std::int32_t>(number("BonusPercent")),
                       number("BaseGems"),         number("GrantedGems"),
                       number("BoughtAtUtcTicks"), number("CampaignEndUtcTicks")};
}

// A payment may take up to a week longer than the campaign.
bool CouponGrant::IsValidFor(const IAPItem& item, Kiln::DateTime now) const {
    constexpr auto deferredApprovalWindow = 7 * Kiln::ticksPerDay;
    // Both amounts are worked out again from the item, so a grant also fails if the pack's gems
    // have changed since it was made.
    return item.BundleId == BundleId && EligibleGemPacks::Contains(item) && BonusPercent >= 1 &&
           BonusPercent <= 100 && BaseGems == CouponMath::BaseGemsOf(item) &&
           GrantedGems == CouponMath::BoostedGems(BaseGems, BonusPercent) &&
           BoughtAtUtcTicks < CampaignEndUtcTicks &&
           CampaignEndUtcTicks >= now.Ticks() - deferredApprovalWindow;
}

std::optional<CouponGrant> CouponGrant::Resolve(const std::string& payload, const IAPItem& item,
                                                Kiln::DateTime now) {
    const auto grant = IapItemConverter::DeserializeCouponGrant(payload);
    // A payload that yields no grant returns quietly; only a grant that doesn't fit is logged.
    if (!grant || grant->IsValidFor(item, now)) return grant;
    Debug::LogErrorFormat("[Purchase] Coupon stamp rejected for '{0}' at {1}, granting base: {2}",
                          item.BundleId, now.Ticks(), grant->ToJSON().PrintSave());
    return std::nullopt;
}

std::int64_t CouponGrant::MainRewardGems(const IAPItem& item, const std::optional<CouponGrant>& grant) {
    return grant ? grant->GrantedGems : CouponMath::BaseGemsOf(item);
}

} // namespace Quorvel::Tillwick
