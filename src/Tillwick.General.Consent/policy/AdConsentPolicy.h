#pragma once

#include "Tillwick.General.Consent/core/RegulationType.h"

namespace Quorvel::Tillwick {

// What partners may do with the player's data.
struct AdConsentPolicy {
    bool AdStorage = false;
    bool AdPersonalization = false;
    bool AdUserData = false;
    bool AnalyticsStorage = false;
    bool Att = false; // tracking across apps, for which only some devices ask
    bool LimitedDataUse = false;
    RegulationType Regulation = RegulationType::InitializationError;

    bool operator==(const AdConsentPolicy&) const = default;
};

} // namespace Quorvel::Tillwick
