/*
 * Decides once a second whether the player gets a coupon. Each pass first retires a coupon that
 * has ended, then runs every published campaign through CouponGates and hands the chosen one to
 * CouponState, which does the writing. Campaigns that lack nothing but their content are kept
 * apart, so that the content can be asked for before the coupon is created. The gate reports of
 * the latest pass stay available for debugging.
 */
#include "Tillwick.Game/offers/coupons/CouponLifecycle.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/clock/ServerTimeSyncRetry.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/offers/coupons/CouponWriteGuard.h"
#include "Tillwick.Game/offers/coupons/campaigns/KestrunCouponCampaigns.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <utility>

namespace Quorvel::Tillwick {

CouponLifecycle::CouponLifecycle(const GameService& game, CouponState& coupon,
                                 const KestrunCouponCampaigns& campaigns, const CouponWriteGuard& writeGuard,
                                 ICampaignLifecycles& lifecycles, const IServerTimeSync& serverTime,
                                 ServerTimeSyncRetry& timeRetry, const SegmentationService& segments)
    : _game(game), _coupon(coupon), _campaigns(campaigns), _writeGuard(writeGuard), _lifecycles(lifecycles),
      _serverTime(serverTime), _timeRetry(timeRetry), _segments(segments), _next(lifecycles) {}

// Keeps asking for the server's time, so that players who started offline get coupons later.
void CouponLifecycle::Initialize() {
    // Elsewhere neither the time retry nor the timer starts, so no coupon is created or retired
    // there by this class.
    if (!_game.IsMainLocation()) return;
    _timeRetry.Begin();
    _updates = Kiln::Timer(0, 1).Subscribe([this](std::int64_t) { Evaluate(); });
}

void CouponLifecycle::Dispose() {
    _updates.End();
    // Takes back the campaign that the last pass asked for, as no further pass will replace it.
    _next.Set(nullptr);
}

// An error that recurs every second is logged only once.
void CouponLifecycle::Evaluate() {
    try {
        // Must come first: CouponState::Create refuses while there is a current coupon, even one
        // that has ended. This way a successor can be created in the same pass.
        _coupon.RetireExpired();
        EvaluateCampaigns();
    } catch (const std::exception& error) {
        const auto text = Kiln::ErrorText(error);
        // The exchange stores the new text and returns the previous one. Errors A, A, B, A are
        // therefore logged three times, as A, B, A.
        if (std::exchange(_lastFailure, text) != text)
            Debug::LogError("[Coupon] Lifecycle evaluation failed: " + text);
    }
}

void CouponLifecycle::EvaluateCampaigns() {
    _reports.clear();
    std::vector<Campaign::Pointer> eligible;
    std::vector<Campaign::Pointer> awaitingContent;
    std::vector<Campaign::Pointer> usable; // campaigns that can begin now, or once their skin is loaded
    const auto current = _coupon.Current();
    auto inputs = ReadInputs();
    // A bare pointer: the local shared pointer above keeps the coupon alive until all campaigns
    // are checked.
    inputs.Current = current.get();
    for (const auto& campaign : _campaigns.Campaigns()) {
        const auto& id = campaign->CampaignId;
        // These two inputs are overwritten for each campaign. The others are read once before the
        // loop, so that all campaigns are judged by the same moment and the same player facts.
        inputs.IsCampaignUsed = _coupon.IsConsumed(id);
        inputs.IsContentReady = _lifecycles.IsContentReady(id);
        const auto& report = _reports.emplace_back(CouponGates::Evaluate(*campaign, inputs));
        // Missing content alone doesn't rule a campaign out, because it can still arrive. With any
        // other failed gate there is no point in loading it.
        if (!report.CanCreate() && !report.HasFailedOnly(CouponGateFlags::ContentReady)) continue;
        usable.push_back(campaign);
        if (report.CanCreate())
            eligible.push_back(campaign);
        else if (CampaignCreationOrder::IsContentSettling(
                     CampaignCreationOrder::CreationStateOf(_lifecycles, id)))
            awaitingContent.push_back(campaign);
    }
    // The filter accepts everything because the gates have already sorted out the unsuitable
    // campaigns. The choice may fall on one whose content isn't ready yet.
    _next.Set(CampaignCreationOrder::Choose(_lifecycles, usable, [](const Campaign&) { return true; }));
    // Campaigns still waiting for content take part in the selection as well. The result of Create
    // is ignored: if it refuses, the next pass tries again.
    if (const auto next = CouponGates::SelectCampaignToCreate(eligible, awaitingContent))
        _coupon.Create(*next, inputs.Facts.Segment);
}

CouponGateInputs CouponLifecycle::ReadInputs() const {
    const auto& player = _game.Player;
    return {.Facts = {player.Level.Value(), _segments.CurrentSegment.Value(), player.PurchasesMade.Value(),
                      player.DaysRetained.Value()},
            .NowUtc = _game.timeService.NowUTC(),
            .IsServerTimeSynced = _serverTime.IsServerTimeSyncedThisSession().Value(),
            .IsTutorialDone = _game.UI->TutorialDone.Value(),
            .IsMainLocation = _game.IsMainLocation(),
            .AreWritesBlocked = _writeGuard.AreWritesBlocked(),
            .IsConfigApplied = _campaigns.IsConfigSettled()};
}

} // namespace Quorvel::Tillwick
