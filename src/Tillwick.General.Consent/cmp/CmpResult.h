#pragma once

#include "Tillwick.General.Consent/core/ConsentAnswers.h"

namespace Quorvel::Tillwick {

// How much of what the consent platform asks for the player allows.
enum class CmpAnalyticsStatus {
    Full,
    Partial,
    None,
    NoInteraction, // the player has not answered yet
};

// An answer to the consent platform.
struct CmpResult {
    CmpAnalyticsStatus CmpChoice = CmpAnalyticsStatus::NoInteraction;
    ConsentAnswers<ConsentType> ConsentCategories = {};
};

} // namespace Quorvel::Tillwick
