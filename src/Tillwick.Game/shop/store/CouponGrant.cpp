/*
 * Calculates the gems of a coupon, converts the grant to and from JSON, and checks it against the
 * product at delivery. Resolve reads a grant from a payload and passes it to IsValidFor, which
 * calculates the gems again from the product instead of relying on the stored numbers.
 * MainRewardGems then takes the granted gems, or the base amount if no grant is left.
 */
#include "Tillwick.Game/shop/store/CouponGrant.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/shop/store/CouponJson.h"
#include "Tillwick.Game/shop/store/IAPItem.h"
#include "Tillwick.Game/shop/store/IapItemConverter.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::Json;

int EligibleGemPacks::PackNumber(const IAPItem& item) {
    // Adding 1 to the position keeps 0 free for other products: the first id is at position 0 and
    // gives 1.
    const auto found = std::ranges::find(GemShopBundleIds, item.BundleId);
    return found == GemShopBundleIds.end() ? 0 : static_cast<int>(found - GemShopBundleIds.begin()) + 1;
}

bool EligibleGemPacks::IsGemShopPack(const IAPItem& item) { return PackNumber(item) > 0; }

bool EligibleGemPacks::Contains(const IAPItem& item) {
    return std::ranges::count(BundleIds, item.BundleId) > 0;
}

std::int64_t CouponMath::BaseGemsOf(const IAPItem& item) { return item.Reward.Amount.ToLong(); }

std::int64_t CouponMath::BoostedGems(std::int64_t baseGems, int bonusPercent) {
    // Adding 50 before the division rounds halves up for amounts from zero: 25 gems with 10
    // percent give (2750 + 50) / 100 = 28. IsValidFor expects this exact result, so other rounding
    // would reject grants in purchases that are still open.
    return (baseGems * (bonusPercent + 100) + 50) / 100;
}

Json CouponGrant::ToJSON() const {
    // FromJSON needs each of these keys, so a renamed one makes grants that are already saved
    // unreadable.
    return Json::Object({{"CampaignId", CampaignId},
                         {"OfferId", OfferId},
                         {"BundleId", BundleId},
                         {"BonusPercent", BonusPercent},
                         {"BaseGems", BaseGems},
                         {"GrantedGems", GrantedGems},
                         {"BoughtAtUtcTicks", BoughtAtUtcTicks},
                         {"CampaignEndUtcTicks", CampaignEndUtcTicks}});
}

std::optional<CouponGrant> CouponGrant::FromJSON(const Json& json) {
    using namespace CouponJson;
    const auto campaign = TryReadNonEmptyString(json, "CampaignId");
    const auto offer = TryReadNonEmptyString(json, "OfferId");
    const auto bundle = TryReadNonEmptyString(json, "BundleId");
    const auto percent = TryReadInt(json, "BonusPercent");
    const auto base = TryReadLong(json, "BaseGems");
    const auto granted = TryReadLong(json, "GrantedGems");
    const auto bought = TryReadLong(json, "BoughtAtUtcTicks");
    const auto end = TryReadLong(json, "CampaignEndUtcTicks");
    // One missing or mistyped field discards the whole grant, because no default could stand for
    // it in the later checks.
    if (!campaign || !offer || !bundle || !percent || !base || !granted || !bought || !end)
        return std::nullopt;
    // The values are matched to the fields by position, so they must keep the order of the struct.
    // Two swapped numbers of the same type would still compile.
    return CouponGrant{*campaign, *offer, *bundle, *percent, *base, *granted, *bought, *end};
}

bool CouponGrant::IsValidFor(const IAPItem& item, Kiln::DateTime paidAt) const {
    // The purchase must start before the campaign ends, but the payment may come up to seven days
    // after it. With an end on day 10, a payment on day 17 at the same time still counts, and a
    // later one doesn't.
    return item.BundleId == BundleId && EligibleGemPacks::Contains(item) && BonusPercent >= MinBonusPercent &&
           BonusPercent <= MaxBonusPercent && BaseGems == CouponMath::BaseGemsOf(item) &&
           GrantedGems == CouponMath::BoostedGems(BaseGems, BonusPercent) &&
           BoughtAtUtcTicks < CampaignEndUtcTicks &&
           CampaignEndUtcTicks >= paidAt.Ticks() - DeferredApprovalWindow.Ticks();
}

std::optional<CouponGrant> CouponGrant::Resolve(const std::string& payload, const IAPItem& item,
                                                Kiln::DateTime paidAt) {
    const auto grant = IapItemConverter::DeserializeCouponGrant(payload);
    // A payload without a grant is normal and returns nothing quietly. Only a grant that fails the
    // check is logged.
    if (!grant || grant->IsValidFor(item, paidAt)) return grant;
    Debug::LogErrorFormat("[Purchase] Coupon stamp rejected for '{0}' at {1}, granting base: {2}",
                          item.BundleId, paidAt.Ticks(), grant->ToJSON().PrintSave());
    return std::nullopt;
}

std::int64_t CouponGrant::MainRewardGems(const IAPItem& item, const std::optional<CouponGrant>& grant) {
    return grant ? grant->GrantedGems : CouponMath::BaseGemsOf(item);
}

} // namespace Quorvel::Tillwick
