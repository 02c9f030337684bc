/*
 * Translates the policy into the analytics partner's consent settings, at once if the partner is
 * ready and otherwise as soon as it is.
 */
#include "Tillwick.General.Consent/sinks/FirebaseConsentSink.h"

#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

void FirebaseConsentSink::Apply(const AdConsentPolicy& policy, const ConsentWriteContext&) {
    if (_partner.IsReady().Value()) return Tell(policy);
    Debug::LogWarning("[Consents] skipping Firebase consent update — FirebaseApp not initialised");
    // The handler holds a copy of the policy, because the reference may no longer be valid when
    // the partner gets ready.
    _pendingNotification =
        _partner.IsReady().First(RXExt::IsTrue).Subscribe([this, policy](bool) { Tell(policy); });
}

void FirebaseConsentSink::Tell(const AdConsentPolicy& policy) const {
    // Limited data use overrides every grant. With AnalyticsStorage and LimitedDataUse both true,
    // analytics consent is refused and collection is switched off.
    const bool isUnrestricted = !policy.LimitedDataUse;
    const bool isPersonal = policy.AdPersonalization && isUnrestricted;
    _partner.SetConsent({.AnalyticsStorage = policy.AnalyticsStorage && isUnrestricted,
                         .AdStorage = policy.AdStorage && isUnrestricted,
                         .AdUserData = policy.AdUserData && isUnrestricted,
                         .AdPersonalization = isPersonal});
    _partner.SetAnalyticsCollectionEnabled(policy.AnalyticsStorage && isUnrestricted);
    // The property is phrased the other way round, so "1" means that ads may not be personalized.
    _partner.SetUserProperty("non_personalized_ads", isPersonal ? "0" : "1");
}

} // namespace Quorvel::Tillwick
