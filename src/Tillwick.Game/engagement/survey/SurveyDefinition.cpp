/*
 * Builds the current survey, with its addresses from the settings and its limits fixed in code.
 */
#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"

#include "Kiln/base/Settings.h"

namespace Quorvel::Tillwick {

SurveyDefinition SurveyDefinition::Survey1(const Kiln::Settings& settings) {
    // The id is also the key of the saved history, so a new id starts without earlier displays or
    // clicks.
    return {.SurveyId = "survey1",
            .DepositorUrl = settings.Text("SurveyOfDepositors", ""),
            .NonDepositorUrl = settings.Text("SurveyOfNonDepositors", ""),
            .MinLevel = 10,
            .CountryCodes = {"US", "GB", "UK"},
            .MaxDisplays = 2,
            .SecondDisplayDelay = Kiln::TimeSpan::FromHours(24),
            .IdleDuration = 5};
}

} // namespace Quorvel::Tillwick
