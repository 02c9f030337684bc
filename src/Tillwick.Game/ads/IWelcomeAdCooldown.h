#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// How long the player waits until an ad doubles again what has grown meanwhile.
class IWelcomeAdCooldown {
public:
    virtual ~IWelcomeAdCooldown() = default;
    virtual Kiln::ReadOnlyProperty<bool> Available() const = 0;
    virtual void MarkWatched() = 0;
};

} // namespace Quorvel::Tillwick
