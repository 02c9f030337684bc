#pragma once

#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/ISunAdCooldown.h"
#include "Tillwick.Game/ads/IWelcomeAdCooldown.h"

namespace Driver {

// Ads that are always ready, and watched to the end as soon as the player asks for one.
class WatchedAds : public Quorvel::Tillwick::IRewardedAdLauncher,
                   public Quorvel::Tillwick::ISunAdCooldown,
                   public Quorvel::Tillwick::IWelcomeAdCooldown {
public:
    void RequestReward(Quorvel::AdPlacement placement) override { _earned.Publish(placement); }
    Kiln::Stream<Quorvel::AdPlacement> RewardEarned() const override { return _earned; }
    Kiln::ReadOnlyProperty<bool> entryReady() const override { return _ready; }
    Kiln::ReadOnlyProperty<bool> Available() const override { return _sunAvailable; }
    void MarkWatched() override { _sunAvailable.Set(false); }

private:
    const Kiln::Subject<Quorvel::AdPlacement> _earned;
    const Kiln::Property<bool> _ready{true};
    const Kiln::Property<bool> _sunAvailable{true};
};

} // namespace Driver
