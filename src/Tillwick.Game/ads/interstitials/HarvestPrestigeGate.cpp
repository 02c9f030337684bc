/*
 * Turns an ad request into a signal to go on: whether an ad was shown is ignored, and both
 * completion and failure call onAdDone.
 */
#include "Tillwick.Game/ads/interstitials/HarvestPrestigeGate.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/ads/IInterstitialCoordinator.h"

namespace Quorvel::Tillwick {

Kiln::Subscription HarvestPrestigeGate::RequestAd(IInterstitialCoordinator& interstitials,
                                                  const std::function<void()>& onAdDone) {
    const auto request = [&] { return interstitials.ShowIfAllowed(AdPlacement::harvestResults); };
    // Holds its own copy of onAdDone, because the error may arrive after RequestAd has returned.
    const auto onError = [onAdDone](const std::exception_ptr& error) {
        Debug::LogException(NonFatalException(
            "[Interstitial] harvestResults request threw: " + Kiln::ErrorMessage(error), error));
        onAdDone();
    };
    return Kiln::Defer(request).Subscribe([](bool) {}, onError, onAdDone);
}

} // namespace Quorvel::Tillwick
