#pragma once

#include "Tillwick.General.Consent/core/ChangeReason.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicy.h"

#include <string>

namespace Quorvel::Tillwick {

// When a partner is told what the player has agreed to, as seen from the partners that wait for it.
enum class ConsentSinkReadiness { BeforePartnerInit, DuringPartnerInit, AfterPartnerInit };

// A partner who must know what the player has agreed to. It is told of every answer, also of one that changes
// nothing.
class IConsentSink {
public:
    virtual ~IConsentSink() = default;
    virtual std::string Name() const = 0;
    virtual ConsentSinkReadiness Readiness() const = 0;
    virtual void Apply(const AdConsentPolicy& policy, const ConsentWriteContext& context) = 0;
};

} // namespace Quorvel::Tillwick
