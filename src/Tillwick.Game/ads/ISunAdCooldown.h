#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Whether the player may watch another ad for the sun.
class ISunAdCooldown {
public:
    virtual ~ISunAdCooldown() = default;
    virtual Kiln::ReadOnlyProperty<bool> Available() const = 0;
    virtual void MarkWatched() = 0;
};

} // namespace Quorvel::Tillwick
