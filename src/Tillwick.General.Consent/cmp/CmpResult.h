#pragma once

#include "Tillwick.General.Consent/core/ConsentAnswers.h"

namespace Quorvel::Tillwick {

// How many of the consents the player has given.
enum class CmpAnalyticsStatus {
    Full,
    Partial,
    None,
    NoInteraction, // the player has not answered yet
};

// The player's answer to the consent platform.
struct CmpResult {
    CmpAnalyticsStatus CmpChoice = CmpAnalyticsStatus::NoInteraction;
    ConsentAnswers<ConsentType> ConsentCategories = {};
};

} // namespace Quorvel::Tillwick
