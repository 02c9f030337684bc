#pragma once

#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"

#include <cstdint>

namespace Quorvel::Tillwick {

struct Campaign;

enum class CouponInstanceState { Created, Claimed };

// A coupon that the player has found. It counts from when he takes it, and stays as it is when its campaign
// is changed.
class CouponProgress : public CampaignProgress {
public:
    using CampaignProgress::CampaignProgress;
    // Of a campaign with a CouponOfferConfig.
    CouponProgress(const Campaign& campaign, std::string segmentAtCreation);

    std::string FrameworkId() const override;
    // It never ends by itself: CouponState gives it up.
    bool IsTerminal() const override { return false; }
    std::optional<std::string> TryFindInvariantBreach() const override;

    bool IsClaimed() const { return State == CouponInstanceState::Claimed; }
    // Answers whether it wasn't taken before.
    bool Claim();

    std::string OfferId;
    std::int32_t BonusPercent = 0;
    CouponInstanceState State = CouponInstanceState::Created;
    std::string SegmentAtCreation; // of the player
    bool NotificationsEnabled = false;
    std::int32_t MinRemainingSeconds = 0; // with less left, nobody is told of it any more
};

} // namespace Quorvel::Tillwick
