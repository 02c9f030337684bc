#pragma once

#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.General.Consent/contracts/IConsentSink.h"
#include "Tillwick.General.Consent/contracts/IGatedPartnerSdk.h"
#include "Tillwick.Max/IMaxConsentGate.h"

namespace Quorvel::Tillwick {

class IAdQualityStarter;
class IAdUnitStrategy;
class IMaxConfig;
class IMaxSdkAdapter;

// Starts the ad network, and tells it the player's id and consents.
class MaxConsentSink : public IConsentSink, public IGatedPartnerSdk, public IMaxConsentGate {
public:
    MaxConsentSink(const IAdUnitStrategy& strategy, IMaxSdkAdapter& adapter, const IAccountManager& accounts,
                   const IMaxConfig& config, IAdQualityStarter& adQuality)
        : _strategy(strategy), _adapter(adapter), _accounts(accounts), _config(config),
          _adQuality(adQuality) {}

    std::string Name() const override { return "AppLovin"; }
    ConsentSinkReadiness Readiness() const override { return ConsentSinkReadiness::BeforePartnerInit; }
    void Apply(const AdConsentPolicy& policy, const ConsentWriteContext& context) override;

    // The network gets the consents from Apply. If that hasn't run, it is told that the player has agreed to
    // nothing.
    Kiln::Stream<bool> StartWith(const AdConsentPolicy& policy) override;
    bool HasStarted() const override { return _started; }

private:
    const IAdUnitStrategy& _strategy;
    IMaxSdkAdapter& _adapter;
    const IAccountManager& _accounts;
    const IMaxConfig& _config;
    IAdQualityStarter& _adQuality;
    bool _started = false;
    bool _consentApplied = false;
};

} // namespace Quorvel::Tillwick
