#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/player/AdPlacement.h"

namespace Quorvel::Tillwick {

// Interstitials: ads between two parts of the game.
class IInterstitialCoordinator {
public:
    virtual ~IInterstitialCoordinator() = default;
    // Shows an interstitial if one is allowed now. The stream completes when the player can continue.
    virtual Kiln::Stream<bool> ShowIfAllowed(AdPlacement placement) = 0;
};

} // namespace Quorvel::Tillwick
