#pragma once

#include "Kiln/base/DateTime.h"
#include "Tillwick.Game/engagement/survey/SurveyHistory.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicy.h"

#include <optional>
#include <string>

namespace Quorvel::Tillwick {

struct SurveyDefinition;

// Why a player isn't asked, in the order of the checks.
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

// All facts that decide whether a player is asked.
struct SurveyEligibilityInput {
    bool IsMainLocation = false;
    int Level = 0;
    bool IsTutorialComplete = false;
    bool IsTrackingAllowed = false;
    std::string AdCountryCode;
    SurveyHistory History;
    bool HasExposedThisRun = false;
    bool WritesSuppressed = false;
    Kiln::DateTime NowUtc;
    // Where the country and the answer about tracking come from, for testers.
    std::string AdCountrySource;
    std::string TrackingSource;
};

// Decides whether a player may be asked to take a survey.
namespace SurveyEligibility {

// Returns the first reason against it, or None.
SurveyBlockReason Evaluate(const SurveyDefinition& survey, const SurveyEligibilityInput& input);
bool Blocks(SurveyBlockReason reason, const SurveyDefinition& survey, const SurveyEligibilityInput& input);

bool IsEligibleCountry(const SurveyDefinition& survey, const std::string& code);
bool IsCooldownElapsed(const SurveyDefinition& survey, const SurveyHistory& history, Kiln::DateTime now);
// Without a policy, the player hasn't been asked for consent yet.
bool IsTrackingAllowed(const std::optional<AdConsentPolicy>& policy);

} // namespace SurveyEligibility

} // namespace Quorvel::Tillwick
