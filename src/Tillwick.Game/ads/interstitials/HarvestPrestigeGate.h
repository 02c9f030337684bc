#pragma once

#include "Kiln/streams/Subscription.h"

#include <functional>

namespace Quorvel::Tillwick {

class IInterstitialCoordinator;

// Lets an ad come between a harvest and the next season, which waits for its end.
struct HarvestPrestigeGate {
    // The function runs when the season may begin: at once where there is no ad, and whatever goes wrong with
    // one.
    static Kiln::Subscription RequestAd(IInterstitialCoordinator& interstitials,
                                        const std::function<void()>& onAdDone);
};

} // namespace Quorvel::Tillwick
