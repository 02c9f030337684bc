#pragma once

#include "Tillwick.Game/campaigns/progress/ICampaignProgressCodec.h"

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
    bool IsClaimed() const { return State == CouponInstanceState::Claimed; }

    std::string OfferId;
    std::int32_t BonusPercent = 0;
    CouponInstanceState State = CouponInstanceState::Created;
    std::string SegmentAtCreation; // of the player
    bool NotificationsEnabled = false;
    std::int32_t MinRemainingSeconds = 0;
};

class CouponProgressCodec : public ICampaignProgressCodec {
public:
    std::string FrameworkId() const override;
    std::shared_ptr<CampaignProgress> FromJSON(const std::string& campaignId, Kiln::DateTime startUtc,
                                               Kiln::DateTime endUtc, const Kiln::Json* payload) override;
    Kiln::Json ToJSON(const CampaignProgress& progress) override;
};

} // namespace Quorvel::Tillwick
