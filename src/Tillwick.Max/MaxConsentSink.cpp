/*
 * Passes the player's consent choices to the ad SDK and starts it. Apply has to run before
 * StartWith, which otherwise sends restrictive defaults; StartWith then sets the user id, starts
 * the ad quality service and initializes the SDK. MaxAdService reads the started flag through
 * IMaxConsentGate before it initializes the SDK again.
 */
#include "Tillwick.Max/MaxConsentSink.h"

#include "Tillwick.AdQuality/IAdQualityStarter.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Max/IMaxSdkAdapter.h"
#include "Tillwick.Max/MaxAdUnits.h"

namespace Quorvel::Tillwick {

void MaxConsentSink::Apply(const AdConsentPolicy& policy, const ConsentWriteContext&) {
    _adapter.SetHasUserConsent(policy.AdPersonalization);
    _adapter.SetDoNotSell(policy.LimitedDataUse);
    _adapter.SetExtraParameter("google_dma_consent", IsGdprRegulation(policy.Regulation) ? "1" : "0");
    _adapter.SetExtraParameter("google_dma_consent_type", policy.AdStorage ? "1" : "2");
    // The flag is inverted: with personalization allowed, npa is "0".
    _adapter.SetExtraParameter("npa", policy.AdPersonalization ? "0" : "1");
    _consentApplied = true;
}

Kiln::Stream<bool> MaxConsentSink::StartWith(const AdConsentPolicy&) {
    // If a start raised an error, _started is still false and the next call goes through the steps
    // again.
    if (_started) return Kiln::Just(true);
    if (!_consentApplied) {
        _adapter.SetHasUserConsent(false);
        _adapter.SetDoNotSell(true);
        Debug::LogWarning("[Ads] MAX consent defaults applied conservatively (Apply() did not run — CMP "
                          "unavailable?)");
    }
    const std::string userId = _accounts.PrivatePlayerId();
    if (userId.empty())
        Debug::LogWarning("[Ads] Player id missing — MAX user id not set");
    else
        _adapter.SetUserId(userId);
    RunReported("[AdQuality] start threw", [&] { _adQuality.Start(userId); });
    _strategy.ApplyPreInitParameters(_adapter);
    _adapter.InitializeSdk(MaxSdkInitUnits::Collect(_strategy, _config));
    _started = true; // stays false if the start has raised an error
    return Kiln::Just(true);
}

} // namespace Quorvel::Tillwick
