#pragma once

#include "Kiln/streams/Subscription.h"
#include "Tillwick.General.Consent/contracts/IConsentSink.h"

namespace Quorvel::Tillwick {

class IFirebaseAnalyticsAdapter;

// Tells the analytics partner what the player has agreed to, and whether it may collect anything.
class FirebaseConsentSink : public IConsentSink {
public:
    explicit FirebaseConsentSink(IFirebaseAnalyticsAdapter& partner) : _partner(partner) {}

    std::string Name() const override { return "Firebase"; }
    ConsentSinkReadiness Readiness() const override { return ConsentSinkReadiness::AfterPartnerInit; }
    // A partner that isn't ready yet is told once it is.
    void Apply(const AdConsentPolicy& policy, const ConsentWriteContext& context) override;

private:
    void Tell(const AdConsentPolicy& policy) const;

    IFirebaseAnalyticsAdapter& _partner;
    Kiln::Subscription _pendingNotification;
};

} // namespace Quorvel::Tillwick
