#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Whether to load rewarded ads: not for players who have removed ads for ever.
class IRewardedLoadPolicy {
public:
    virtual ~IRewardedLoadPolicy() = default;
    virtual Kiln::ReadOnlyProperty<bool> LoadsAllowed() const = 0;
};

} // namespace Quorvel::Tillwick
