#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/campaigns/lifecycle/WantedCampaign.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponGates.h"

namespace Quorvel {
class IServerTimeSync;
}

namespace Quorvel::Tillwick {

class CouponState;
class CouponWriteGuard;
class GameService;
class KestrunCouponCampaigns;
class SegmentationService;
class ServerTimeSyncRetry;

// Gives the player of the main farm a coupon as soon as a campaign suits them, and retires it at its end.
// Changes to the campaign don't affect the coupon, but CouponState removes it if the campaign is withdrawn.
class CouponLifecycle : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    CouponLifecycle(const GameService& game, CouponState& coupon, const KestrunCouponCampaigns& campaigns,
                    const CouponWriteGuard& writeGuard, ICampaignLifecycles& lifecycles,
                    const IServerTimeSync& serverTime, ServerTimeSyncRetry& timeRetry,
                    const SegmentationService& segments);
    void Initialize() override;
    void Dispose() override;

    // The result of the last check of each published campaign.
    const std::vector<CouponGateReport>& DebugGateReports() const { return _reports; }

private:
    void Evaluate();
    void EvaluateCampaigns();
    CouponGateInputs ReadInputs() const;

    const GameService& _game;
    CouponState& _coupon;
    const KestrunCouponCampaigns& _campaigns;
    const CouponWriteGuard& _writeGuard;
    ICampaignLifecycles& _lifecycles;
    const IServerTimeSync& _serverTime;
    ServerTimeSyncRetry& _timeRetry;
    const SegmentationService& _segments;
    std::vector<CouponGateReport> _reports;
    WantedCampaign _next;
    std::string _lastFailure;
    Kiln::Subscription _updates;
};

} // namespace Quorvel::Tillwick
