/*
 * Follows the player's consent to analytics storage: each change ends the current listening, and a
 * change to allowed begins a new one. While listening, tokens from the partner go into
 * _currentToken, and the telemetry hears once whether the capture succeeded.
 */
#include "Tillwick.Analytics/AndroidFcmUninstallTokenSource.h"

#include "Tillwick.Analytics/IFirebaseMessagingAdapter.h"
#include "Tillwick.Analytics/IUninstallTelemetry.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicyProvider.h"

namespace Quorvel::Tillwick {

static constexpr double TokenFetchTimeoutSeconds = 30;

AndroidFcmUninstallTokenSource::AndroidFcmUninstallTokenSource(IFirebaseMessagingAdapter& partner,
                                                               const AdConsentPolicyProvider& consents,
                                                               IUninstallTelemetry& telemetry)
    : _partner(partner), _telemetry(telemetry) {
    const auto isAllowed =
        consents.Policy().Map([](const AdConsentPolicy& policy) { return policy.AnalyticsStorage; });
    // Distinct keeps policy changes that leave this flag alone from restarting the listening and
    // its timeout.
    _consents = isAllowed.Distinct().Subscribe([this](bool allowed) {
        _listening.Clear();
        if (allowed) Listen();
    });
}

void AndroidFcmUninstallTokenSource::Listen() {
    // Shared by the token, error and timeout handlers: the first to set it sends the only
    // telemetry event. A token after 40 seconds, when the timeout has already reported a failure,
    // still updates _currentToken.
    const auto isSettled = std::make_shared<bool>(false);
    const auto fail = [this, isSettled](const std::string& error) {
        if (std::exchange(*isSettled, true)) return;
        Debug::LogError("[Consents] FCM GetTokenAsync failed/timed out: " + error);
        _telemetry.TokenEvent("capture", false);
    };
    _listening.Add(_partner.Tokens().Subscribe(
        [this, isSettled](const std::string& token) {
            // An empty token settles nothing, so the timeout keeps running.
            if (token.empty()) return;
            if (!std::exchange(*isSettled, true)) _telemetry.TokenEvent("capture", true);
            _currentToken.Set(token);
        },
        [fail](const std::exception_ptr& error) { fail(Kiln::ErrorText(error)); }));
    _listening.Add(Kiln::MainThread().After(TokenFetchTimeoutSeconds, [fail] { fail(""); }));
}

} // namespace Quorvel::Tillwick
