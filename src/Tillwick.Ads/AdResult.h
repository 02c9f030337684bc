#pragma once

#include "Tillwick.Ads/AdInfo.h"
#include "Tillwick.Core/player/AdPlacement.h"

#include <map>
#include <optional>
#include <string>

namespace Quorvel::Tillwick {

enum class AdShowResult { Failed, Skipped, Finished, None };

// How a rewarded ad has gone, or goes: None stands for one that is still under way.
struct AdResult {
    AdPlacement placement = AdPlacement::any;
    AdShowResult result = AdShowResult::None;
    std::optional<AdInfo> adInfo = {}; // none when no ad was shown
    int floorValue = 0;                // the least that the ad had to pay, for a thousand views

    // For reports.
    std::map<std::string, std::string> asDictionary() const;
};

} // namespace Quorvel::Tillwick
