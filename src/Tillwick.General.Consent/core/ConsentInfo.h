#pragma once

#include "Tillwick.General.Consent/core/ConsentAnswers.h"
#include "Tillwick.General.Consent/core/RegulationType.h"

namespace Quorvel::Tillwick {

// The result of asking the player for consents.
struct ConsentInfo {
    // The answers on the pages of the consent platform.
    struct Result {
        bool CmpRequired = false;    // the law requires an answer
        bool UserNoResponse = false; // the player hasn't answered
        ConsentAnswers<ConsentType> ConsentCategories = {};
    };
    // The answers to the Korean terms, used instead in Korea.
    struct KoreaTerms {
        bool IsFromCache = false; // answered before, and not asked again
        ConsentAnswers<KoreaConsentResults> ConsentCategories = {};
    };

    RegulationType Regulation = RegulationType::InitializationError;
    bool Att = false; // tracking across apps is allowed, or needs no permission
    Result ConsentResults = {};
    KoreaTerms KoreaResult = {};
    bool ConsentsReady = false; // the player was asked; before that, the other members don't count
};

} // namespace Quorvel::Tillwick
