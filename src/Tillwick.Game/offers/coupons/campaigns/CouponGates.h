#pragma once

#include "Tillwick.Game/campaigns/Campaign.h"
#include "Tillwick.Game/offers/coupons/campaigns/RequirementEvaluator.h"

#include <set>

namespace Quorvel::Tillwick {

class CouponProgress;

enum class CampaignPhase { Scheduled, Active, Ended };

// The conditions under which a campaign becomes the player's coupon.
enum class CouponGateFlags {
    CampaignActive,
    MinRemainingTime,
    ServerTimeSynced,
    TutorialDone,
    MainLocation,
    Requirements,
    CampaignUnused, // the player hasn't had it yet
    NoOtherLiveInstance,
    WritesAllowed,
    ConfigApplied,
    ContentReady,
};

// All that the gates look at, besides the campaign itself.
struct CouponGateInputs {
    PlayerFacts Facts;
    Kiln::DateTime NowUtc;
    const CouponProgress* Current = nullptr; // the player's coupon
    bool IsCampaignUsed = false;
    bool IsServerTimeSynced = false;
    bool IsTutorialDone = false;
    bool IsMainLocation = false;
    bool AreWritesBlocked = false;
    bool IsConfigApplied = false;
    bool IsContentReady = false;
};

// What keeps a campaign from becoming the player's coupon, if anything does.
struct CouponGateReport {
    std::string CampaignId;
    CampaignPhase Phase = CampaignPhase::Ended;
    RequirementResult Requirements = RequirementResult::Fail;
    std::set<CouponGateFlags> FailedGates;

    bool CanCreate() const { return FailedGates.empty(); }
    bool HasFailedOnly(CouponGateFlags gate) const { return FailedGates == std::set{gate}; }
    // Whether the campaign only waits for facts about the player that aren't known yet.
    bool IsDeferredByUnknownRequirement() const {
        return HasFailedOnly(CouponGateFlags::Requirements) && Requirements == RequirementResult::Unknown;
    }
    std::string ToString() const;
};

// Decides which campaign becomes the player's coupon, and when its popup may open.
namespace CouponGates {

CampaignPhase PhaseAt(const Campaign& campaign, Kiln::DateTime nowUtc);
CouponGateReport Evaluate(const Campaign& campaign, const CouponGateInputs& inputs);
// Returns the campaign to begin now. Returns null if there is none, or while an earlier one still waits for
// its skin.
Campaign::Pointer SelectCampaignToCreate(const std::vector<Campaign::Pointer>& eligible,
                                         const std::vector<Campaign::Pointer>& awaitingContent);
bool AllowsDiscoveryShow(const CouponProgress* coupon, Kiln::DateTime nowUtc, bool isContentReady);

} // namespace CouponGates

} // namespace Quorvel::Tillwick
