#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Whether another ad may double the coins of the time away.
class IWelcomeAdCooldown {
public:
    virtual ~IWelcomeAdCooldown() = default;
    virtual Kiln::ReadOnlyProperty<bool> Available() const = 0;
    virtual void MarkWatched() = 0;
};

} // namespace Quorvel::Tillwick
