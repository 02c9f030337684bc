/*
 * Builds the loading steps of the partners from streams of different types, each of which
 * ReadyAfter reduces to one status. The ad step depends on the consent gate: it waits only if the
 * gate has started.
 */
#include "Tillwick.Game/boot/PartnerBootSteps.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Analytics/FirebaseAppInitialisationService.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.General.Consent/ConsentRunner.h"
#include "Tillwick.Max/IMaxConsentGate.h"

namespace Quorvel::Tillwick {

// Sends Ready at the stream's first value, whatever it is.
template <class T> static Kiln::Stream<LoadingStatus> ReadyAfter(const Kiln::Stream<T>& stream) {
    return stream.First().Map([](const T&) { return LoadingStatus::Ready; });
}

Kiln::Stream<LoadingStatus> PartnerBootSteps::DoFirebaseAppInitialisationStep() {
    return ReadyAfter(_analytics.StartUp());
}

Kiln::Stream<LoadingStatus> PartnerBootSteps::SetupConsentRunnerLoadingStep() {
    return ReadyAfter(Kiln::ToStream(_consents.Setup()));
}

Kiln::Stream<LoadingStatus> PartnerBootSteps::CollectConsents() {
    return ReadyAfter(Kiln::ToStream(_consents.CheckConsents(_player.AcceptedVersion)));
}

Kiln::Stream<LoadingStatus> PartnerBootSteps::WaitForAdServiceInitialized() {
    // Nothing would send a true here, so without this return each start would lose the full five
    // seconds.
    if (!_adConsent.HasStarted()) return Kiln::Just(LoadingStatus::Ready);
    // A false must not get through: ReadyAfter takes the first value of either kind and would end
    // the wait at once.
    const auto started = _ads.IsInitialized().Filter(RXExt::IsTrue);
    // The true is only there to fit the merged type. Whichever stream sends first ends the step.
    const auto enough = Kiln::Timer(5).Map([](std::int64_t) {
        Debug::LogWarning("[Ads] Ad SDK init not ready after 5s; continuing without ads");
        return true;
    });
    return ReadyAfter(Kiln::Merge<bool>(started, enough));
}

} // namespace Quorvel::Tillwick
