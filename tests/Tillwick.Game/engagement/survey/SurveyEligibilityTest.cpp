#include "Tillwick.Game/engagement/survey/SurveyEligibility.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Settings.h"
#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(SurveyEligibilityTest, TellsTheFirstReasonAgainstIt) {
    using enum SurveyBlockReason;
    using Input = SurveyEligibilityInput;
    const auto survey = SurveyDefinition::Survey1(Kiln::Settings());
    const std::int64_t now = 1000 * Kiln::ticksPerDay;
    const Input good{.IsMainLocation = true,
                     .Level = 10,
                     .IsTutorialComplete = true,
                     .Policy = AdConsentPolicy{.Att = true, .Regulation = RegulationType::CCPA},
                     .AdCountryCode = " gb ",
                     .NowUtc = now};
    const auto shownAgo = [&](std::int64_t ticks) { return SurveyHistory{1, now - ticks, false}; };
    const struct {
        SurveyBlockReason expected;
        std::function<void(Input&)> change;
    } cases[] = {
        {None, [](Input&) {}},
        {NotMainLocation, [](Input& input) { input.IsMainLocation = false, input.Level = 9; }},
        {LevelTooLow, [](Input& input) { input.Level = 9; }},
        {TutorialIncomplete, [](Input& input) { input.IsTutorialComplete = false; }},
        {TrackingNotAllowed, [](Input& input) { input.Policy = {}; }},
        {TrackingNotAllowed, [](Input& input) { input.Policy->Att = false; }},
        {TrackingNotAllowed, [](Input& input) { input.Policy->Regulation = RegulationType::TCFNoRejectAll; }},
        {CountryUnknown, [](Input& input) { input.AdCountryCode = " "; }},
        {CountryNotEligible, [](Input& input) { input.AdCountryCode = "FR"; }},
        {LinkClicked, [](Input& input) { input.History.LinkClicked = true; }},
        {DisplayLimitReached, [](Input& input) { input.History.DisplayCount = 2; }},
        {CooldownActive, [&](Input& input) { input.History = shownAgo(Kiln::ticksPerDay - 1); }},
        {CooldownActive, [&](Input& input) { input.History = shownAgo(-1); }}, // the clock was set back
        {None, [&](Input& input) { input.History = shownAgo(Kiln::ticksPerDay); }},
        {AlreadyExposedThisRun, [](Input& input) { input.HasExposedThisRun = true; }},
        {WritesSuppressed, [](Input& input) { input.WritesSuppressed = true; }},
    };
    for (const auto& [expected, change] : cases) {
        Input input = good;
        change(input);
        EXPECT_EQ(SurveyEligibility::Evaluate(survey, input), expected)
            << Kiln::EnumText(expected) << ": " << SurveyEligibility::Describe(survey, input);
    }
}

} // namespace Quorvel::Tillwick
