#pragma once

#include "Tillwick.Ads/IRewardedLoadPolicy.h"

namespace Quorvel::Tillwick {

// The ads outlive each farm, so the farm tells it here.
class RewardedLoadPolicy : public IRewardedLoadPolicy {
public:
    const Kiln::Property<bool> Allowed{true};
    Kiln::ReadOnlyProperty<bool> LoadsAllowed() const override { return Allowed; }
};

} // namespace Quorvel::Tillwick
