#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicy.h"

#include <string>

namespace Quorvel::Tillwick {

// A partner who may start only when it is known what the player has agreed to.
class IGatedPartnerSdk {
public:
    virtual ~IGatedPartnerSdk() = default;
    virtual std::string Name() const = 0;
    // Called once, after the partner was told of the policy. Sends whether the partner has started.
    virtual Kiln::Stream<bool> StartWith(const AdConsentPolicy& policy) = 0;
};

} // namespace Quorvel::Tillwick
