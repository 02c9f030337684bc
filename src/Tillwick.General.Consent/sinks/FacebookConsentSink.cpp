/*
 * Starts the social partner, passes on the consents and reports when the game is in use. Both
 * Apply and StartWith store the policy, and Tell reads the stored one. An answer that arrives
 * during Init is therefore the one sent when Init ends.
 */
#include "Tillwick.General.Consent/sinks/FacebookConsentSink.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Analytics/IFacebookAdapter.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

void FacebookConsentSink::Apply(const AdConsentPolicy& policy, const ConsentWriteContext&) {
    _policy = policy;
    if (_partner.IsInitialized()) Tell();
}

Kiln::Stream<bool> FacebookConsentSink::StartWith(const AdConsentPolicy& policy) {
    _policy = policy;
    return _partner.Init().Do([this](bool works) {
        if (!works)
            return Debug::LogError(
                "[FB] FB.Init completed but IsInitialized=false — SDK failed to initialize.");
        // The consents are set before the first activation is reported.
        Tell();
        Activate();
    });
}

void FacebookConsentSink::Tell() const {
    _partner.SetAutoLogAppEventsEnabled(_policy.AdStorage);
    // The advertiser ID needs both permissions: with AdStorage true and Att false, it isn't
    // collected.
    _partner.SetAdvertiserIDCollectionEnabled(_policy.AdStorage && _policy.Att);
    // The empty list is sent too, to lift an earlier "LDU".
    _partner.SetDataProcessingOptions(_policy.LimitedDataUse ? std::vector<std::string>{"LDU"}
                                                             : std::vector<std::string>());
}

void FacebookConsentSink::Activate() {
    _partner.ActivateApp();
    _resuming = Kiln::Engine::Current().WhenPaused().Subscribe([this](bool paused) {
        if (!paused) _partner.ActivateApp();
    });
}

} // namespace Quorvel::Tillwick
