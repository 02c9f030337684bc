#pragma once

#include "Tillwick.General.Consent/core/ConsentAnswers.h"
#include "Tillwick.General.Consent/core/RegulationType.h"

namespace Quorvel::Tillwick {

// What came of asking the player for consents.
struct ConsentInfo {
    // On the pages of the consent platform.
    struct Result {
        bool CmpRequired = false;    // the law there wants an answer
        bool UserNoResponse = false; // but there was none
        ConsentAnswers<ConsentType> ConsentCategories = {};
    };
    // In the Korean terms, which take their place there.
    struct KoreaTerms {
        bool IsFromCache = false; // answered on an earlier day
        ConsentAnswers<KoreaConsentResults> ConsentCategories = {};
    };

    RegulationType Regulation = RegulationType::InitializationError;
    bool Att = false; // tracking across apps is allowed, or needs no asking
    Result ConsentResults = {};
    KoreaTerms KoreaResult = {};
    bool ConsentsReady = false; // the player was asked; nothing else counts before
};

} // namespace Quorvel::Tillwick
