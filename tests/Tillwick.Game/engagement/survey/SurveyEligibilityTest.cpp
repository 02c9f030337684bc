#include "Tillwick.Game/engagement/survey/SurveyEligibilityReport.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Settings.h"
#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(SurveyEligibilityTest, ReturnsTheFirstReasonNotToAsk) {
    using enum SurveyBlockReason;
    using Input = SurveyEligibilityInput;
    const auto survey = SurveyDefinition::Survey1(Kiln::Settings());
    const Kiln::DateTime now(2026, 5, 2);
    const Input good{.IsMainLocation = true,
                     .Level = 10,
                     .IsTutorialComplete = true,
                     .IsTrackingAllowed = true,
                     .AdCountryCode = " gb ",
                     .NowUtc = now};
    const auto shownAgo = [&](std::int64_t ticks) { return SurveyHistory{1, now.Ticks() - ticks, false}; };
    const struct {
        SurveyBlockReason expected;
        std::function<void(Input&)> change;
    } cases[] = {
        {None, [](Input&) {}},
        {NotMainLocation, [](Input& input) { input.IsMainLocation = false, input.Level = 9; }},
        {LevelTooLow, [](Input& input) { input.Level = 9; }},
        {TutorialIncomplete, [](Input& input) { input.IsTutorialComplete = false; }},
        {TrackingNotAllowed, [](Input& input) { input.IsTrackingAllowed = false; }},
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
            << Kiln::EnumText(expected) << ": " << SurveyEligibilityReport::Describe(survey, input);
    }
}

TEST(SurveyEligibilityTest, TrackingNeedsTheConsentsOfTheRegion) {
    using enum RegulationType;
    const std::pair<std::optional<AdConsentPolicy>, bool> cases[] = {
        {{}, false},
        {AdConsentPolicy{.Att = true, .Regulation = CCPA}, true},
        {AdConsentPolicy{.AdUserData = true, .Att = false, .Regulation = CCPA}, false},
        {AdConsentPolicy{.Att = true, .Regulation = TCFNoRejectAll}, false},
        {AdConsentPolicy{.AdUserData = true, .Att = true, .Regulation = TCFNoRejectAll}, true},
    };
    for (const auto& [policy, isAllowed] : cases)
        EXPECT_EQ(SurveyEligibility::IsTrackingAllowed(policy), isAllowed);
}

TEST(SurveyEligibilityTest, TestersReadAllReasonsInOneLine) {
    const auto survey = SurveyDefinition::Survey1(Kiln::Settings());
    const Kiln::DateTime now(2026, 5, 2);
    const SurveyEligibilityInput input{.IsMainLocation = true,
                                       .Level = 9,
                                       .IsTutorialComplete = true,
                                       .IsTrackingAllowed = true,
                                       .History = {1, now.Ticks() - Kiln::ticksPerHour, false},
                                       .NowUtc = now,
                                       .AdCountrySource = "MAX, not reported yet",
                                       .TrackingSource = "att=True reg=CCPA adUserData=False"};
    EXPECT_EQ(SurveyEligibilityReport::Describe(survey, input),
              "LevelTooLow, CountryUnknown, CooldownActive | main=yes level=9/10 tutorial=done "
              "tracking=allowed (att=True reg=CCPA adUserData=False) "
              "country=<empty> (MAX, not reported yet; allowed US,GB,UK) "
              "displays=1/2 clicked=no cooldown=23:00:00 left runExposed=no writesSuppressed=no");
}

} // namespace Quorvel::Tillwick
