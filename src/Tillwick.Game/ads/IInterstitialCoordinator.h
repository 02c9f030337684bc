#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/player/AdPlacement.h"

namespace Quorvel::Tillwick {

// Ads between two parts of the game.
class IInterstitialCoordinator {
public:
    virtual ~IInterstitialCoordinator() = default;
    // Shows one if it is time for one. The stream completes when the player can go on.
    virtual Kiln::Stream<bool> ShowIfAllowed(AdPlacement placement) = 0;
};

} // namespace Quorvel::Tillwick
