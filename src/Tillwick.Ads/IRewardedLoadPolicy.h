#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Whether rewarded ads are worth loading: not for those who never see any again.
class IRewardedLoadPolicy {
public:
    virtual ~IRewardedLoadPolicy() = default;
    virtual Kiln::ReadOnlyProperty<bool> LoadsAllowed() const = 0;
};

} // namespace Quorvel::Tillwick
