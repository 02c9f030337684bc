/*
 * Checks a player against a survey, one reason at a time. Evaluate goes through the reasons and
 * stops at the first that applies, while Blocks answers for a single reason, so others can also
 * collect them all. Everything is computed from the arguments, including the time, and nothing is
 * stored.
 */
#include "Tillwick.Game/engagement/survey/SurveyEligibility.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"

#include <algorithm>

namespace Quorvel::Tillwick {

SurveyBlockReason SurveyEligibility::Evaluate(const SurveyDefinition& survey,
                                              const SurveyEligibilityInput& input) {
    // None comes up here too, but Blocks never reports it, so it can't end the search early.
    for (const auto reason : Kiln::EnumValues<SurveyBlockReason>())
        if (Blocks(reason, survey, input)) return reason;
    return SurveyBlockReason::None;
}

bool SurveyEligibility::Blocks(SurveyBlockReason reason, const SurveyDefinition& survey,
                               const SurveyEligibilityInput& input) {
    // Spaces alone count as unknown. The two country reasons exclude each other, so a missing
    // country isn't also reported as not eligible.
    const bool isCountryKnown = !Kiln::Trim(input.AdCountryCode).empty();
    switch (reason) {
    case SurveyBlockReason::None:
        return false;
    case SurveyBlockReason::NotMainLocation:
        return !input.IsMainLocation;
    case SurveyBlockReason::LevelTooLow:
        return input.Level < survey.MinLevel;
    case SurveyBlockReason::TutorialIncomplete:
        return !input.IsTutorialComplete;
    case SurveyBlockReason::TrackingNotAllowed:
        return !input.IsTrackingAllowed;
    case SurveyBlockReason::CountryUnknown:
        return !isCountryKnown;
    case SurveyBlockReason::CountryNotEligible:
        return isCountryKnown && !IsEligibleCountry(survey, input.AdCountryCode);
    case SurveyBlockReason::LinkClicked:
        return input.History.LinkClicked;
    case SurveyBlockReason::DisplayLimitReached:
        // With a limit of 2, players with 0 or 1 displays pass, and those with 2 are blocked.
        return input.History.DisplayCount >= survey.MaxDisplays;
    case SurveyBlockReason::CooldownActive:
        return !IsCooldownElapsed(survey, input.History, input.NowUtc);
    case SurveyBlockReason::AlreadyExposedThisRun:
        return input.HasExposedThisRun;
    case SurveyBlockReason::WritesSuppressed:
        return input.WritesSuppressed;
    }
    return false;
}

bool SurveyEligibility::IsEligibleCountry(const SurveyDefinition& survey, const std::string& code) {
    // The code is trimmed and compared in any case, so " gb " matches "GB".
    return std::ranges::any_of(survey.CountryCodes, [country = Kiln::Trim(code)](const auto& eligible) {
        return Kiln::EqualsInAnyCase(eligible, country);
    });
}

// Also false if the clock was set back to before the first display.
bool SurveyEligibility::IsCooldownElapsed(const SurveyDefinition& survey, const SurveyHistory& history,
                                          Kiln::DateTime now) {
    // Without a first display there is nothing to wait for. With a delay of 24 hours, a player
    // first asked at 10:00 passes from exactly 10:00 on the next day.
    return history.DisplayCount == 0 || history.FirstDisplayUtcTicks == 0 ||
           now - Kiln::DateTime(history.FirstDisplayUtcTicks) >= survey.SecondDisplayDelay;
}

bool SurveyEligibility::IsTrackingAllowed(const std::optional<AdConsentPolicy>& policy) {
    // Att is needed everywhere, while AdUserData matters only where the regulation counts as GDPR.
    // No policy means no.
    return policy && policy->Att && (policy->AdUserData || !IsGdprRegulation(policy->Regulation));
}

} // namespace Quorvel::Tillwick
