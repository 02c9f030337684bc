#pragma once

#include "Tillwick.General.Consent/core/ChangeReason.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicy.h"

#include <string>

namespace Quorvel::Tillwick {

// When a partner is told the consents: before, during or after the start of the partners that wait for them.
enum class ConsentSinkReadiness { BeforePartnerInit, DuringPartnerInit, AfterPartnerInit };

// A partner that must know the player's consents. It is told of every answer, even one that changes nothing.
class IConsentSink {
public:
    virtual ~IConsentSink() = default;
    virtual std::string Name() const = 0;
    virtual ConsentSinkReadiness Readiness() const = 0;
    virtual void Apply(const AdConsentPolicy& policy, const ConsentWriteContext& context) = 0;
};

} // namespace Quorvel::Tillwick
