/*
 * Passes the policy to the attribution partner, starts it, and registers the uninstall token.
 * Apply keeps the latest policy, and StartWith sends that one once the partner is ready, so Apply
 * has to come first. The token takes a path of its own: it goes out only when the partner has been
 * started and the policy allows analytics, whichever comes last.
 */
#include "Tillwick.General.Consent/sinks/AppsFlyerConsentSink.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Analytics/IUninstallTelemetry.h"
#include "Tillwick.Analytics/IUninstallTokenSource.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

static constexpr int TimeoutSeconds = 30;

AppsFlyerConsentSink::AppsFlyerConsentSink(IAppsFlyerAdapter& partner, const IUninstallTokenSource& tokens,
                                           IUninstallTelemetry& telemetry)
    : _partner(partner), _telemetry(telemetry) {
    const auto allowed = Kiln::CombineLatest(
        tokens.CurrentToken(), _started, _mayMeasure,
        [](const std::string& token, bool started, bool may) { return started && may ? token : ""; });
    // Refusals are dropped before Distinct. A player who refuses analytics and then allows it
    // again therefore doesn't cause the same token to be registered twice.
    _measuring = allowed.Filter([](const std::string& token) { return !token.empty(); })
                     .Distinct()
                     .Subscribe([this](const std::string& token) { RegisterUninstallToken(token); });
}

void AppsFlyerConsentSink::Apply(const AdConsentPolicy& policy, const ConsentWriteContext&) {
    _policy = policy;
    // Before the partner is ready, the policy is only stored, and StartWith tells it later.
    if (_partner.IsInitialized().Value()) TellConsents();
    _mayMeasure.Set(policy.AnalyticsStorage);
}

Kiln::Stream<bool> AppsFlyerConsentSink::StartWith(const AdConsentPolicy&) {
    const auto ready = _partner.IsInitialized().Filter(RXExt::IsTrue);
    const auto enough = Kiln::Timer(TimeoutSeconds).Map([](std::int64_t) { return false; });
    // Whichever comes first decides: the partner being ready, or the timer with false. After the
    // timer, _started stays false, so no token is registered either.
    return Kiln::Merge<bool>(ready, enough).First().Do([this](bool isReady) {
        if (!isReady)
            return Debug::LogWarningFormat("[Consents] AppsFlyer SDK not initialized after {0}s — consent "
                                           "data and uninstall token will not be sent",
                                           TimeoutSeconds);
        // The consents go first, so that the partner knows them when it starts. _started comes
        // last, because it releases the token.
        TellConsents();
        _partner.StartSdk();
        _started.Set(true);
    });
}

// Under European law, the partner reads the answers from the consent platform itself.
void AppsFlyerConsentSink::TellConsents() const {
    const bool asksPlatform = IsGdprRegulation(_policy.Regulation);
    // This is also called with false, so that a change to another law ends the reading from the
    // platform. Under TCFNoRejectAll, for example, it gets true and the consent data below isn't
    // sent.
    _partner.EnableTcfDataCollection(asksPlatform);
    if (asksPlatform) return;
    _partner.SetConsentData({.HasConsentForDataUsage = _policy.AdUserData,
                             .HasConsentForAdsPersonalization = _policy.AdPersonalization,
                             .HasConsentForAdStorage = _policy.AdStorage});
    if (IsCcpaRegulation(_policy.Regulation)) _partner.RestrictDataSharing(_policy.LimitedDataUse);
}

void AppsFlyerConsentSink::RegisterUninstallToken(const std::string& token) const {
    // A failed registration is logged and counted here, so that the exception doesn't escape into
    // the stream that delivered the token.
    try {
        _partner.RegisterUninstallToken(token);
        _telemetry.TokenEvent("dispatch", true);
    } catch (const std::exception& error) {
        Debug::LogErrorFormat("[Consents] AppsFlyer uninstall token registration failed: {0}", error.what());
        _telemetry.TokenEvent("dispatch", false);
    }
}

} // namespace Quorvel::Tillwick
