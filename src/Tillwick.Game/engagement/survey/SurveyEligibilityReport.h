#pragma once

#include "Tillwick.Game/engagement/survey/SurveyEligibility.h"

#include <vector>

// Explains to testers why the survey doesn't ask.
namespace Quorvel::Tillwick::SurveyEligibilityReport {

std::vector<SurveyBlockReason> CollectBlockReasons(const SurveyDefinition& survey,
                                                   const SurveyEligibilityInput& input);
// Returns all reasons, and the facts behind them, in one line.
std::string Describe(const SurveyDefinition& survey, const SurveyEligibilityInput& input);

} // namespace Quorvel::Tillwick::SurveyEligibilityReport
