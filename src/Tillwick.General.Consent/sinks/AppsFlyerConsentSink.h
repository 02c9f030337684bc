#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.General.Consent/contracts/IConsentSink.h"
#include "Tillwick.General.Consent/contracts/IGatedPartnerSdk.h"

namespace Quorvel::Tillwick {

class IAppsFlyerAdapter;
class IUninstallTelemetry;
class IUninstallTokenSource;

// Starts the attribution partner once it is ready and the player was asked, and passes on the player's
// consents.
class AppsFlyerConsentSink : public IConsentSink, public IGatedPartnerSdk {
public:
    AppsFlyerConsentSink(IAppsFlyerAdapter& partner, const IUninstallTokenSource& tokens,
                         IUninstallTelemetry& telemetry);

    std::string Name() const override { return "AppsFlyer"; }
    ConsentSinkReadiness Readiness() const override { return ConsentSinkReadiness::BeforePartnerInit; }
    void Apply(const AdConsentPolicy& policy, const ConsentWriteContext& context) override;
    // Waits until the partner is ready, which happens with the first farm. After a timeout, the partner stays
    // stopped.
    Kiln::Stream<bool> StartWith(const AdConsentPolicy& policy) override;

private:
    void TellConsents() const;
    void RegisterUninstallToken(const std::string& token) const;

    IAppsFlyerAdapter& _partner;
    IUninstallTelemetry& _telemetry;
    AdConsentPolicy _policy;
    Kiln::Property<bool> _started{false};
    Kiln::Property<bool> _mayMeasure{false};
    Kiln::Subscription _measuring;
};

} // namespace Quorvel::Tillwick
