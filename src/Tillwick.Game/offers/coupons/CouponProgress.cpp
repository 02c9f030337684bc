/*
 * Fills a coupon's record from a campaign, checks that its values make sense and marks it as
 * claimed. It neither saves nor looks at the clock; CouponState does both around it.
 */
#include "Tillwick.Game/offers/coupons/CouponProgress.h"

#include "Kiln/base/Format.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"
#include "Tillwick.Game/shop/store/CouponGrant.h"

#include <utility>

namespace Quorvel::Tillwick {

CouponProgress::CouponProgress(const Campaign& campaign, std::string segmentAtCreation)
    : CampaignProgress(campaign.CampaignId, campaign.StartTimeUtc, campaign.EndTimeUtc),
      SegmentAtCreation(std::move(segmentAtCreation)) {
    // The terms are copied, so the record can be used without the campaign. The requirements stay
    // behind: they matter for the choice of a campaign, not for the coupon.
    const auto& offer = campaign.As<CouponOfferConfig>();
    OfferId = offer.OfferId;
    BonusPercent = offer.BonusPercent;
    NotificationsEnabled = offer.NotificationsEnabled;
    MinRemainingSeconds = offer.MinRemainingSeconds;
}

std::string CouponProgress::FrameworkId() const { return CouponOfferConfig::FrameworkId; }

// Returns the text of the first broken rule, or nothing if all hold. Both bonus limits are
// themselves allowed, and so are 0 remaining seconds.
std::optional<std::string> CouponProgress::TryFindInvariantBreach() const {
    constexpr auto least = CouponGrant::MinBonusPercent;
    constexpr auto most = CouponGrant::MaxBonusPercent;
    if (CampaignId.empty()) return "campaign id is empty";
    if (OfferId.empty()) return "offer id is empty";
    if (BonusPercent < least || BonusPercent > most)
        return Kiln::Format("bonus {0}% is outside {1}..{2}", BonusPercent, least, most);
    if (MinRemainingSeconds < 0)
        return Kiln::Format("min remaining seconds {0} is negative", MinRemainingSeconds);
    return std::nullopt;
}

// The state goes from Created to Claimed once. The return value tells the caller whether there is
// a change to save.
bool CouponProgress::Claim() {
    if (IsClaimed()) return false;
    State = CouponInstanceState::Claimed;
    return true;
}

} // namespace Quorvel::Tillwick
