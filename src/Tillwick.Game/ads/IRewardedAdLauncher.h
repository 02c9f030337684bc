#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/player/AdHistory.h"

namespace Quorvel::Tillwick {

// Ads that pay the player for watching.
class IRewardedAdLauncher {
public:
    virtual ~IRewardedAdLauncher() = default;

    // Shows an ad for the placement, if one is ready.
    virtual void RequestReward(AdPlacement placement) = 0;
    // Sends the placement of each ad that earned its reward.
    virtual Kiln::Stream<AdPlacement> RewardEarned() const = 0;
    // Whether an ad is ready.
    virtual Kiln::ReadOnlyProperty<bool> EntryReady() const = 0;
};

} // namespace Quorvel::Tillwick
