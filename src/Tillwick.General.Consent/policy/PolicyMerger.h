#pragma once

#include "Tillwick.General.Consent/ConsentInfo.h"

namespace Quorvel::Tillwick {

// Makes the one policy for all partners out of the player's answers.
class PolicyMerger {
public:
    static AdConsentPolicy Merge(const ConsentInfo& info);
};

} // namespace Quorvel::Tillwick
