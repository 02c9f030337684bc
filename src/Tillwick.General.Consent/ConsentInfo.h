#pragma once

#include "Tillwick.General.Consent/policy/AdConsentPolicy.h"

#include <optional>

namespace Quorvel::Tillwick {

// What the player has agreed to on the pages of the consent platform.
struct ConsentCategories {
    bool AdStorage = false;
    bool AnalyticsStorage = false;
    bool AdUserData = false;
    bool AdPersonalization = false;
    bool DoNotSell = false; // what partners know may not be passed on

    bool operator==(const ConsentCategories&) const = default;
};

// What came of asking the player for consents.
struct ConsentInfo {
    // Of the consent platform; Koreans have terms of their own.
    struct Result {
        bool CmpRequired = false;    // the law there wants an answer
        bool UserNoResponse = false; // but there was none
        std::optional<ConsentCategories> Categories = {};
    };

    RegulationType Regulation = RegulationType::InitializationError;
    bool Att = false; // tracking across apps is allowed, or needs no asking
    Result ConsentResults = {};
    bool KoreaAdsConsent = false; // the one of the Korean terms that can be refused
};

} // namespace Quorvel::Tillwick
