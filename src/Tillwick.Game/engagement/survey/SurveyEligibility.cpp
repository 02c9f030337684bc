#include "Tillwick.Game/engagement/survey/SurveyEligibility.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"

#include <algorithm>
#include <cctype>
#include <vector>

namespace Quorvel::Tillwick {

namespace {

bool IsTrackingAllowed(const std::optional<AdConsentPolicy>& policy) {
    return policy && policy->Att && (policy->AdUserData || !IsGdprRegulation(policy->Regulation));
}

bool IsEligibleCountry(const SurveyDefinition& survey, const std::string& code) {
    std::string country(Kiln::Trim(code));
    std::ranges::transform(country, country.begin(), [](unsigned char c) { return std::toupper(c); });
    return std::ranges::count(survey.CountryCodes, country) > 0;
}

// Until the survey may be shown once more; not above zero when it may.
std::optional<Kiln::TimeSpan> CooldownLeft(const SurveyDefinition& survey,
                                           const SurveyEligibilityInput& input) {
    const auto& history = input.History;
    if (history.DisplayCount == 0 || history.FirstDisplayUtcTicks == 0) return std::nullopt;
    return Kiln::TimeSpan(history.FirstDisplayUtcTicks + survey.SecondDisplayDelay.Ticks() - input.NowUtc);
}

bool IsCoolingDown(const std::optional<Kiln::TimeSpan>& left) { return left && left->Ticks() > 0; }

std::string CooldownText(const std::optional<Kiln::TimeSpan>& left) {
    if (!IsCoolingDown(left)) return left ? "elapsed" : "none";
    return Kiln::Format("{0:D2}:{1:D2}:{2:D2} left", static_cast<int>(left->TotalHours()), left->Minutes(),
                        left->Seconds());
}

std::string TrackingSource(const std::optional<AdConsentPolicy>& policy) {
    if (!policy) return "no consent policy yet";
    return Kiln::Format("att={0} reg={1} adUserData={2}", policy->Att, Kiln::EnumText(policy->Regulation),
                        policy->AdUserData);
}

std::vector<SurveyBlockReason> CollectBlockReasons(const SurveyDefinition& survey,
                                                   const SurveyEligibilityInput& input) {
    using enum SurveyBlockReason;
    const bool isCountryKnown = !Kiln::Trim(input.AdCountryCode).empty();
    const std::pair<SurveyBlockReason, bool> tests[] = {
        {NotMainLocation, !input.IsMainLocation},
        {LevelTooLow, input.Level < survey.MinLevel},
        {TutorialIncomplete, !input.IsTutorialComplete},
        {TrackingNotAllowed, !IsTrackingAllowed(input.Policy)},
        {CountryUnknown, !isCountryKnown},
        {CountryNotEligible, isCountryKnown && !IsEligibleCountry(survey, input.AdCountryCode)},
        {LinkClicked, input.History.LinkClicked},
        {DisplayLimitReached, input.History.DisplayCount >= survey.MaxDisplays},
        {CooldownActive, IsCoolingDown(CooldownLeft(survey, input))},
        {AlreadyExposedThisRun, input.HasExposedThisRun},
        {WritesSuppressed, input.WritesSuppressed},
    };
    std::vector<SurveyBlockReason> reasons;
    for (const auto& [reason, blocks] : tests)
        if (blocks) reasons.push_back(reason);
    return reasons;
}

} // namespace

SurveyBlockReason SurveyEligibility::Evaluate(const SurveyDefinition& survey,
                                              const SurveyEligibilityInput& input) {
    const auto reasons = CollectBlockReasons(survey, input);
    return reasons.empty() ? SurveyBlockReason::None : reasons.front();
}

std::string SurveyEligibility::Describe(const SurveyDefinition& survey, const SurveyEligibilityInput& input) {
    const auto yesNo = [](bool value) { return value ? "yes" : "no"; };
    std::vector<std::string> reasons;
    for (const auto reason : CollectBlockReasons(survey, input))
        reasons.push_back(Kiln::EnumText(reason));
    const bool isCountryKnown = !Kiln::Trim(input.AdCountryCode).empty();
    return (reasons.empty() ? "eligible" : Kiln::Join(reasons, ", ")) +
           Kiln::Format(
               " | main={0} level={1}/{2} tutorial={3} tracking={4} ({5})", yesNo(input.IsMainLocation),
               input.Level, survey.MinLevel, input.IsTutorialComplete ? "done" : "incomplete",
               IsTrackingAllowed(input.Policy) ? "allowed" : "denied", TrackingSource(input.Policy)) +
           Kiln::Format(" country={0} ({1}; allowed {2})", isCountryKnown ? input.AdCountryCode : "<empty>",
                        isCountryKnown ? "MAX" : "MAX, not reported yet",
                        Kiln::Join(survey.CountryCodes, ",")) +
           Kiln::Format(" displays={0}/{1} clicked={2} cooldown={3} runExposed={4} writesSuppressed={5}",
                        input.History.DisplayCount, survey.MaxDisplays, yesNo(input.History.LinkClicked),
                        CooldownText(CooldownLeft(survey, input)), yesNo(input.HasExposedThisRun),
                        yesNo(input.WritesSuppressed));
}

} // namespace Quorvel::Tillwick
