#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"

namespace Quorvel::Tillwick {

// Reports a reward as earned once its ad was watched and closed, or at once for players with No Ads.
class RewardedAdLauncher : public IRewardedAdLauncher, public Kiln::IDisposable {
public:
    RewardedAdLauncher(IAdService& ads, const INoAdsEntitlement& entitlement,
                       const IConnectivityService& connectivity);
    void Dispose() override;

    void RequestReward(AdPlacement placement) override;
    Kiln::Stream<AdPlacement> RewardEarned() const override { return _earned; }
    Kiln::ReadOnlyProperty<bool> EntryReady() const override { return _entryReady; }

private:
    // Whether an ad for the placement is in progress. The ad service would refuse another and report a
    // failure.
    bool IsOnItsWay(AdPlacement placement) const;

    IAdService& _ads;
    const Kiln::ReadOnlyProperty<bool> _isAdFree;
    const Kiln::ReadOnlyProperty<bool> _entryReady;
    const Kiln::Subject<AdPlacement> _earned;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
