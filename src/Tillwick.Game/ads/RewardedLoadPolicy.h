#pragma once

#include "Tillwick.Ads/IRewardedLoadPolicy.h"

namespace Quorvel::Tillwick {

// Keeps the farm's decision whether to load rewarded ads, as the ad service outlives the farm.
class RewardedLoadPolicy : public IRewardedLoadPolicy {
public:
    Kiln::Property<bool> Allowed{true};
    Kiln::ReadOnlyProperty<bool> LoadsAllowed() const override { return Allowed; }
};

} // namespace Quorvel::Tillwick
