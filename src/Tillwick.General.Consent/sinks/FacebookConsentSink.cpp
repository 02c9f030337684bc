#include "Tillwick.General.Consent/sinks/FacebookConsentSink.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Analytics/IFacebookAdapter.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

void FacebookConsentSink::Apply(const AdConsentPolicy& policy) {
    _policy = policy;
    if (!_partner.IsInitialized()) return;
    _partner.SetAutoLogAppEventsEnabled(policy.AdStorage);
    _partner.SetAdvertiserIDCollectionEnabled(policy.AdStorage && policy.Att);
    _partner.SetLimitedDataUse(policy.LimitedDataUse);
}

void FacebookConsentSink::StartWith(const AdConsentPolicy& policy) {
    _policy = policy;
    _subscriptions.Add(_partner.Init().Subscribe([this](bool works) {
        if (works) return OnInitialized();
        Debug::LogError("[FB] FB.Init completed but IsInitialized=false — SDK failed to initialize.");
    }));
}

void FacebookConsentSink::OnInitialized() {
    Apply(_policy);
    _partner.ActivateApp();
    _subscriptions.Add(Kiln::Engine::Current().WhenPaused().Subscribe([this](bool paused) {
        if (!paused) _partner.ActivateApp();
    }));
}

} // namespace Quorvel::Tillwick
