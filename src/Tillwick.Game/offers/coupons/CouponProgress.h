#pragma once

#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"

#include <cstdint>

namespace Quorvel::Tillwick {

struct Campaign;

enum class CouponInstanceState { Created, Claimed };

// The record of a coupon that the player has received. It applies once claimed, and keeps its terms if the
// campaign changes.
class CouponProgress : public CampaignProgress {
public:
    using CampaignProgress::CampaignProgress;
    // The campaign must have a CouponOfferConfig.
    CouponProgress(const Campaign& campaign, std::string segmentAtCreation);

    std::string FrameworkId() const override;
    // A coupon never ends by itself: CouponState retires it.
    bool IsTerminal() const override { return false; }
    std::optional<std::string> TryFindInvariantBreach() const override;

    bool IsClaimed() const { return State == CouponInstanceState::Claimed; }
    // Returns false if the coupon was already claimed.
    bool Claim();

    std::string OfferId;
    std::int32_t BonusPercent = 0;
    CouponInstanceState State = CouponInstanceState::Created;
    std::string SegmentAtCreation; // the player's segment
    bool NotificationsEnabled = false;
    std::int32_t MinRemainingSeconds = 0; // with less time left, it isn't offered any more
};

} // namespace Quorvel::Tillwick
