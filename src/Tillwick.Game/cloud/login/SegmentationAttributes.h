#pragma once

#include "Quorvel.Kestrun/PlayerAttribute.h"

#include <string>

namespace Quorvel::Tillwick {

// The player's attributes by which the backend chooses campaigns. Every login sends them.
class SegmentationAttributes : public Kestrun::ISegmentationAttributeProvider {
public:
    Kestrun::PlayerAttributes GetPlayerAttributes() const override { return _properties; }
    // Replaces all attributes. Returns whether anything has changed.
    bool SetPlayerProperties(Kestrun::PlayerAttributes properties);
    // Grows with every change, so that others can tell whether the backend has the current attributes.
    int Version() const { return _version; }

private:
    Kestrun::PlayerAttributes _properties;
    int _version = 0;
};

} // namespace Quorvel::Tillwick
