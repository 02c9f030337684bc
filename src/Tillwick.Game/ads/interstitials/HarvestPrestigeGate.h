#pragma once

#include "Kiln/streams/Subscription.h"

#include <functional>

namespace Quorvel::Tillwick {

class IInterstitialCoordinator;

// Shows an interstitial, if one is allowed, between a harvest and the next season.
struct HarvestPrestigeGate {
    // Calls the function when the next season may begin: at once if there is no ad, and also if the ad fails.
    static Kiln::Subscription RequestAd(IInterstitialCoordinator& interstitials,
                                        const std::function<void()>& onAdDone);
};

} // namespace Quorvel::Tillwick
