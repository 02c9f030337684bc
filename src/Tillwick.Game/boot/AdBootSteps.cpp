/*
 * Starts the consent sink when the local network stands in, and later holds the loading until the
 * ads are initialized or five seconds have passed.
 */
#include "Tillwick.Game/boot/AdBootSteps.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Max/LocalAdNetwork.h"
#include "Tillwick.Max/MaxConsentSink.h"

namespace Quorvel::Tillwick {

LoadingStatus AdBootSteps::StartTestAds() {
    if (_network.StandsIn()) _consent.StartWith({});
    return LoadingStatus::Ready;
}

Kiln::Stream<LoadingStatus> AdBootSteps::WaitForAds() {
    // If the consent sink hasn't started, the step ends at once instead of using up the five
    // seconds.
    if (!_consent.HasStarted()) return Kiln::Just(LoadingStatus::Ready);
    const auto started = _ads.IsInitialized().Filter([](bool isInitialized) { return isInitialized; });
    const auto enough = Kiln::Timer(5).Map([](std::int64_t) { return true; });
    return Kiln::Merge<bool>(started, enough).First().Map([](bool) { return LoadingStatus::Ready; });
}

} // namespace Quorvel::Tillwick
