#pragma once

#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"

namespace Kiln {
template <class T> class JsonTable;
} // namespace Kiln

namespace Quorvel::Tillwick {

enum class CouponInstanceState { Created, Claimed };

// A coupon that the player has found. It counts from when he takes it.
class CouponProgress : public CampaignProgress {
public:
    static constexpr int MostPercent = 100;

    using CampaignProgress::CampaignProgress;

    std::string FrameworkId() const override;
    bool IsTerminal() const override { return false; }
    std::optional<std::string> TryFindInvariantBreach() const override;
    static const Kiln::JsonTable<CouponProgress>& JsonFields();
    bool IsClaimed() const { return State == CouponInstanceState::Claimed; }

    std::string OfferId;
    std::int32_t BonusPercent = 0;
    CouponInstanceState State = CouponInstanceState::Created;
    std::string SegmentAtCreation; // of the player
    bool NotificationsEnabled = false;
    std::int32_t MinRemainingSeconds = 0;
};

} // namespace Quorvel::Tillwick
