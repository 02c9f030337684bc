#pragma once

#include "Tillwick.Game/engagement/survey/SurveyHistory.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicy.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

struct SurveyDefinition;

// Why a player isn't asked, in the order in which it is tested.
enum class SurveyBlockReason {
    None,
    NotMainLocation,
    LevelTooLow,
    TutorialIncomplete,
    TrackingNotAllowed,
    CountryUnknown,
    CountryNotEligible,
    LinkClicked,
    DisplayLimitReached,
    CooldownActive,
    AlreadyExposedThisRun,
    WritesSuppressed,
};

// All that it depends on whether a player is asked.
struct SurveyEligibilityInput {
    bool IsMainLocation = false;
    int Level = 0;
    bool IsTutorialComplete = false;
    std::optional<AdConsentPolicy> Policy; // none before the player was asked
    std::string AdCountryCode;
    SurveyHistory History;
    bool HasExposedThisRun = false;
    bool WritesSuppressed = false;
    std::int64_t NowUtc = 0; // ticks
};

// Decides whether a survey may ask a player.
namespace SurveyEligibility {

// The first reason against it.
SurveyBlockReason Evaluate(const SurveyDefinition& survey, const SurveyEligibilityInput& input);
// All reasons and what they follow from in one line, for testers.
std::string Describe(const SurveyDefinition& survey, const SurveyEligibilityInput& input);

} // namespace SurveyEligibility

} // namespace Quorvel::Tillwick
