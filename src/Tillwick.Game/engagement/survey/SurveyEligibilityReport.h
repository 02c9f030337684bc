#pragma once

#include "Tillwick.Game/engagement/survey/SurveyEligibility.h"

#include <vector>

// Tells testers why the survey doesn't ask.
namespace Quorvel::Tillwick::SurveyEligibilityReport {

std::vector<SurveyBlockReason> CollectBlockReasons(const SurveyDefinition& survey,
                                                   const SurveyEligibilityInput& input);
// All reasons and what they follow from, in one line.
std::string Describe(const SurveyDefinition& survey, const SurveyEligibilityInput& input);

} // namespace Quorvel::Tillwick::SurveyEligibilityReport
