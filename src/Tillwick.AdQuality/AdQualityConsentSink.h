/*
 * Forwards a single flag of the consent policy, AdPersonalization, to the ad quality service and
 * ignores the write context. A consent applied before the service starts isn't lost, because the
 * service stores it and pushes it in Start.
 */
#pragma once

#include "Tillwick.AdQuality/AdQualityService.h"
#include "Tillwick.General.Consent/contracts/IConsentSink.h"

namespace Quorvel::Tillwick {

// Passes the player's consents to the ad quality service.
class AdQualityConsentSink : public IConsentSink {
public:
    explicit AdQualityConsentSink(AdQualityService& service) : _service(service) {}

    std::string Name() const override { return "AdQuality"; }
    ConsentSinkReadiness Readiness() const override { return ConsentSinkReadiness::BeforePartnerInit; }
    void Apply(const AdConsentPolicy& policy, const ConsentWriteContext&) override {
        _service.ApplyConsent(policy.AdPersonalization);
    }

private:
    AdQualityService& _service;
};

} // namespace Quorvel::Tillwick
