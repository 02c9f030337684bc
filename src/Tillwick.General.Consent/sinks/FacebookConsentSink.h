#pragma once

#include "Kiln/streams/Subscription.h"
#include "Tillwick.General.Consent/contracts/IConsentSink.h"
#include "Tillwick.General.Consent/contracts/IGatedPartnerSdk.h"

namespace Quorvel::Tillwick {

class IFacebookAdapter;

// Starts the social partner once the player was asked. Tells it the player's consents, and when the player
// comes back to the game.
class FacebookConsentSink : public IConsentSink, public IGatedPartnerSdk {
public:
    explicit FacebookConsentSink(IFacebookAdapter& partner) : _partner(partner) {}

    std::string Name() const override { return "Facebook"; }
    ConsentSinkReadiness Readiness() const override { return ConsentSinkReadiness::AfterPartnerInit; }
    void Apply(const AdConsentPolicy& policy, const ConsentWriteContext& context) override;
    Kiln::Stream<bool> StartWith(const AdConsentPolicy& policy) override;

private:
    void Tell() const;
    void Activate();

    IFacebookAdapter& _partner;
    AdConsentPolicy _policy;
    Kiln::Subscription _resuming;
};

} // namespace Quorvel::Tillwick
