/*
 * Writes one line for testers with the reasons that block the survey and the values behind them.
 * It asks the same Blocks and IsCooldownElapsed that make the real decision, so the line can't
 * disagree with it for the same input. Unlike Evaluate, it doesn't stop at the first reason.
 */
#include "Tillwick.Game/engagement/survey/SurveyEligibilityReport.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const char* YesNo(bool value) { return value ? "yes" : "no"; }

// Describes the wait in words: "none" before any display, "elapsed" when it is over, or else the
// time left.
static std::string Cooldown(const SurveyDefinition& survey, const SurveyEligibilityInput& input) {
    const auto& history = input.History;
    if (history.DisplayCount == 0 || history.FirstDisplayUtcTicks == 0) return "none";
    if (SurveyEligibility::IsCooldownElapsed(survey, history, input.NowUtc)) return "elapsed";
    // With a delay of 24 hours and a first display 90 minutes ago, this gives "22:30:00 left".
    const auto left =
        survey.SecondDisplayDelay - (input.NowUtc - Kiln::DateTime(history.FirstDisplayUtcTicks));
    // Uses the total hours, because the time left can exceed a day: if the clock is set to 6 hours
    // before the first display, 24 hours become 30.
    return Kiln::Format("{0:D2}:{1:D2}:{2:D2} left", static_cast<int>(left.TotalHours()), left.Minutes(),
                        left.Seconds());
}

std::vector<SurveyBlockReason>
SurveyEligibilityReport::CollectBlockReasons(const SurveyDefinition& survey,
                                             const SurveyEligibilityInput& input) {
    auto reasons = Kiln::EnumValues<SurveyBlockReason>();
    // Removing keeps the order of the rest, so the first reason left is the one that Evaluate
    // returns. None is removed as well, and an eligible player gets an empty list.
    std::erase_if(reasons, [&](auto reason) { return !SurveyEligibility::Blocks(reason, survey, input); });
    return reasons;
}

std::string SurveyEligibilityReport::Describe(const SurveyDefinition& survey,
                                              const SurveyEligibilityInput& input) {
    std::vector<std::string> reasons;
    for (const auto reason : CollectBlockReasons(survey, input))
        reasons.push_back(Kiln::EnumText(reason));
    // Trims as Blocks does, so "<empty>" appears exactly when CountryUnknown is among the reasons.
    const bool isCountryKnown = !Kiln::Trim(input.AdCountryCode).empty();
    return (reasons.empty() ? "eligible" : Kiln::Join(reasons, ", ")) +
           Kiln::Format(" | main={0} level={1}/{2} tutorial={3} tracking={4} ({5})",
                        YesNo(input.IsMainLocation), input.Level, survey.MinLevel,
                        input.IsTutorialComplete ? "done" : "incomplete",
                        input.IsTrackingAllowed ? "allowed" : "denied", input.TrackingSource) +
           Kiln::Format(" country={0} ({1}; allowed {2})", isCountryKnown ? input.AdCountryCode : "<empty>",
                        input.AdCountrySource, Kiln::Join(survey.CountryCodes, ",")) +
           Kiln::Format(" displays={0}/{1} clicked={2} cooldown={3} runExposed={4} writesSuppressed={5}",
                        input.History.DisplayCount, survey.MaxDisplays, YesNo(input.History.LinkClicked),
                        Cooldown(survey, input), YesNo(input.HasExposedThisRun),
                        YesNo(input.WritesSuppressed));
}

} // namespace Quorvel::Tillwick
