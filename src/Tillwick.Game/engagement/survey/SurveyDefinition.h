#pragma once

#include "Kiln/base/TimeSpan.h"

#include <string>
#include <vector>

namespace Kiln {
class Settings;
}

namespace Quorvel::Tillwick {

// A survey on a web page, and which players are invited to it.
struct SurveyDefinition {
    std::string SurveyId;
    // Players who have bought something get other questions. Without an address, the page is only a test.
    std::string DepositorUrl;
    std::string NonDepositorUrl;
    int MinLevel = 0;
    std::vector<std::string> CountryCodes;
    int MaxDisplays = 1;
    Kiln::TimeSpan SecondDisplayDelay; // counted from the first display
    double IdleDuration = 0;           // seconds without any input before the survey opens

    const std::string& SelectUrl(int purchases) const {
        return purchases > 0 ? DepositorUrl : NonDepositorUrl;
    }

    // The current survey.
    static SurveyDefinition Survey1(const Kiln::Settings& settings);
};

} // namespace Quorvel::Tillwick
