/*
 * Works out from the values passed in, keeping no state, whether a campaign can become the coupon,
 * which one goes first and whether the popup may open. Evaluate turns each condition into a gate
 * and reports the closed ones. SelectCampaignToCreate then takes lists that are already sorted
 * into eligible and waiting for content, and applies one common order to both.
 */
#include "Tillwick.Game/offers/coupons/campaigns/CouponGates.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using CampaignCreationOrder::DebugThenStartThenId;
using Campaigns = std::vector<Campaign::Pointer>;

// The limit itself passes: with least at 300, exactly 300 seconds left is enough and one tick less
// isn't. Past the end the difference is negative, which fails even when least is 0.
static bool HasSecondsRemaining(Kiln::DateTime end, Kiln::DateTime now, std::int32_t least) {
    return (end - now).Ticks() >= least * Kiln::ticksPerSecond;
}

std::string CouponGateReport::ToString() const {
    std::vector<std::string> gates;
    for (const auto gate : FailedGates)
        gates.push_back(Kiln::EnumText(gate));
    return CampaignId + ": " + (CanCreate() ? "can begin" : "failed gates: " + Kiln::Join(gates, ", "));
}

CampaignPhase CouponGates::PhaseAt(const Campaign& campaign, Kiln::DateTime nowUtc) {
    // The start time only matters for a campaign that isn't on: before it the campaign is still to
    // come, otherwise it is over.
    if (campaign.IsOn(nowUtc)) return CampaignPhase::Active;
    return nowUtc < campaign.StartTimeUtc ? CampaignPhase::Scheduled : CampaignPhase::Ended;
}

CouponGateReport CouponGates::Evaluate(const Campaign& campaign, const CouponGateInputs& inputs) {
    using enum CouponGateFlags;
    const auto& offer = campaign.As<CouponOfferConfig>();
    const auto now = inputs.NowUtc;
    CouponGateReport report{campaign.CampaignId,
                            PhaseAt(campaign, now),
                            RequirementEvaluator::Evaluate(offer.Requirements, inputs.Facts),
                            {}};
    // Every gate is worked out, with no early exit, because HasFailedOnly needs the complete set.
    // An ended coupon doesn't close NoOtherLiveInstance. An Unknown result closes Requirements
    // just as Fail does; the report keeps the result itself to tell them apart.
    const std::pair<CouponGateFlags, bool> gates[] = {
        {CampaignActive, report.Phase == CampaignPhase::Active},
        {MinRemainingTime, HasSecondsRemaining(campaign.EndTimeUtc, now, offer.MinRemainingSeconds)},
        {ServerTimeSynced, inputs.IsServerTimeSynced},
        {TutorialDone, inputs.IsTutorialDone},
        {MainLocation, inputs.IsMainLocation},
        {Requirements, report.Requirements == RequirementResult::Pass},
        {CampaignUnused, !inputs.IsCampaignUsed},
        {NoOtherLiveInstance, !inputs.Current || now >= inputs.Current->EndUtc},
        {WritesAllowed, !inputs.AreWritesBlocked},
        {ConfigApplied, inputs.IsConfigApplied},
        {ContentReady, inputs.IsContentReady},
    };
    for (const auto& [gate, isOpen] : gates)
        if (!isOpen) report.FailedGates.insert(gate);
    return report;
}

static Campaign::Pointer FirstInCreationOrder(const Campaigns& campaigns) {
    // For an empty list min_element returns end(), which must not be dereferenced.
    const auto first = std::ranges::min_element(campaigns, {}, DebugThenStartThenId);
    return first == campaigns.end() ? nullptr : *first;
}

Campaign::Pointer CouponGates::SelectCampaignToCreate(const Campaigns& eligible,
                                                      const Campaigns& awaitingContent) {
    const auto next = FirstInCreationOrder(eligible);
    const auto awaited = FirstInCreationOrder(awaitingContent);
    // A waiting campaign that sorts earlier holds back the eligible ones, since a coupon begun now
    // would close NoOtherLiveInstance for it. If A sorts before B and A waits, B isn't begun; if B
    // sorts first, B begins. On equal keys the eligible one wins.
    if (!next || (awaited && DebugThenStartThenId(awaited) < DebugThenStartThenId(next))) return nullptr;
    if (eligible.size() > 1) {
        std::vector<std::string> ids;
        for (const auto& campaign : eligible)
            ids.push_back(campaign->CampaignId);
        Debug::LogWarningFormat("[Coupon] {0} campaigns eligible at once ({1}); creating '{2}'", ids.size(),
                                Kiln::Join(ids, ", "), next->CampaignId);
    }
    return next;
}

bool CouponGates::AllowsDiscoveryShow(const CouponProgress* coupon, Kiln::DateTime nowUtc,
                                      bool isContentReady) {
    // The null test must stay ahead of the reads. The end is tested separately because a minimum
    // of 0 seconds would still pass at the very moment the coupon ends.
    return coupon && isContentReady && !coupon->IsClaimed() && nowUtc < coupon->EndUtc &&
           HasSecondsRemaining(coupon->EndUtc, nowUtc, coupon->MinRemainingSeconds);
}

} // namespace Quorvel::Tillwick
