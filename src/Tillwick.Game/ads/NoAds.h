#pragma once

#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/ISunAdCooldown.h"
#include "Tillwick.Game/ads/IWelcomeAdCooldown.h"

namespace Quorvel::Tillwick {

// The game without ads: none is ever ready, and none is earned.
class NoAds : public IRewardedAdLauncher, public ISunAdCooldown, public IWelcomeAdCooldown {
public:
    void RequestReward(AdPlacement) override {}
    Kiln::Stream<AdPlacement> RewardEarned() const override { return {}; }
    Kiln::ReadOnlyProperty<bool> entryReady() const override { return _never; }

    Kiln::ReadOnlyProperty<bool> Available() const override { return _never; }
    void MarkWatched() override {}

private:
    const Kiln::Property<bool> _never{false};
};

} // namespace Quorvel::Tillwick
