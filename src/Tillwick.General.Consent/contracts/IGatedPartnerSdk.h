#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicy.h"

#include <string>

namespace Quorvel::Tillwick {

// A partner that may only start once the player's consents are known.
class IGatedPartnerSdk {
public:
    virtual ~IGatedPartnerSdk() = default;
    virtual std::string Name() const = 0;
    // Called once, after the BeforePartnerInit sinks have got the policy. Sends whether the partner has
    // started.
    virtual Kiln::Stream<bool> StartWith(const AdConsentPolicy& policy) = 0;
};

} // namespace Quorvel::Tillwick
