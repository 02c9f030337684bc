#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Whether the player has No Ads now: some packages only last for some days.
class INoAdsEntitlement {
public:
    virtual ~INoAdsEntitlement() = default;
    virtual Kiln::ReadOnlyProperty<bool> IsActive() const = 0;
};

} // namespace Quorvel::Tillwick
