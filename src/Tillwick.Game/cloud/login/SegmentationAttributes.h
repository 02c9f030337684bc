#pragma once

#include "Quorvel.Kestrun/PlayerAttribute.h"

#include <string>

namespace Quorvel::Tillwick {

// What the backend knows of the player when it chooses campaigns. Every login sends it.
class SegmentationAttributes : public Kestrun::ISegmentationAttributeProvider {
public:
    Kestrun::PlayerAttributes GetPlayerAttributes() const override { return _properties; }
    // Takes the place of all that there was. Answers whether anything is different now.
    bool SetPlayerProperties(Kestrun::PlayerAttributes properties);
    // Grows with every change, so that others can tell whether the backend knows the present ones.
    int Version() const { return _version; }

private:
    Kestrun::PlayerAttributes _properties;
    int _version = 0;
};

} // namespace Quorvel::Tillwick
