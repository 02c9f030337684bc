#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Whether the player has paid for a game without ads.
class INoAdsEntitlement {
public:
    virtual ~INoAdsEntitlement() = default;
    virtual Kiln::ReadOnlyProperty<bool> IsActive() const = 0;
};

} // namespace Quorvel::Tillwick
