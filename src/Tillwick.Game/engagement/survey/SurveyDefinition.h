#pragma once

#include "Kiln/base/TimeSpan.h"

#include <string>
#include <vector>

namespace Kiln {
class Settings;
}

namespace Quorvel::Tillwick {

// A survey on a page of the web, and whom the game invites to it.
struct SurveyDefinition {
    std::string SurveyId;
    // Who has bought something gets other questions. Without an address the page is a test.
    std::string DepositorUrl;
    std::string NonDepositorUrl;
    int MinLevel = 0;
    std::vector<std::string> CountryCodes;
    int MaxDisplays = 1;
    Kiln::TimeSpan SecondDisplayDelay; // from the first display on
    double IdleDuration = 0;           // for so many seconds the player must do nothing

    const std::string& SelectUrl(int purchases) const {
        return purchases > 0 ? DepositorUrl : NonDepositorUrl;
    }

    // The one that is on.
    static SurveyDefinition Survey1(const Kiln::Settings& settings);
};

} // namespace Quorvel::Tillwick
