#pragma once

#include "Tillwick.General.Consent/policy/AdConsentPolicy.h"

#include <string>

namespace Quorvel::Tillwick {

// Whether a partner is told what the player has agreed to before the partners start, or after.
enum class ConsentSinkReadiness { BeforePartnerInit, AfterPartnerInit };

// A partner who must know what the player has agreed to. It is told of every change.
class IConsentSink {
public:
    virtual ~IConsentSink() = default;
    virtual std::string Name() const = 0;
    virtual ConsentSinkReadiness Readiness() const = 0;
    virtual void Apply(const AdConsentPolicy& policy) = 0;
};

} // namespace Quorvel::Tillwick
