#pragma once

#include "Tillwick.Ads/IRewardedLoadPolicy.h"

namespace Quorvel::Tillwick {

// What the shown farm has said last: the ads outlive it.
class RewardedLoadPolicy : public IRewardedLoadPolicy {
public:
    const Kiln::Property<bool> Allowed{true};
    Kiln::ReadOnlyProperty<bool> LoadsAllowed() const override { return Allowed; }
};

} // namespace Quorvel::Tillwick
