#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// How long the player waits for the next sun ad.
class ISunAdCooldown {
public:
    virtual ~ISunAdCooldown() = default;
    virtual Kiln::ReadOnlyProperty<bool> Available() const = 0;
    virtual void MarkWatched() = 0;
};

} // namespace Quorvel::Tillwick
