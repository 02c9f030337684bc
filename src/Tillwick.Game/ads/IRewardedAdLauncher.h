#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/player/AdHistory.h"

namespace Quorvel::Tillwick {

// Ads that pay the player for watching.
class IRewardedAdLauncher {
public:
    virtual ~IRewardedAdLauncher() = default;

    // Shows an ad. Players with No Ads earn the reward at once.
    virtual void RequestReward(AdPlacement placement) = 0;
    // Sends the placement of each reward that was earned.
    virtual Kiln::Stream<AdPlacement> RewardEarned() const = 0;
    // Whether a reward can be requested now.
    virtual Kiln::ReadOnlyProperty<bool> EntryReady() const = 0;
};

} // namespace Quorvel::Tillwick
