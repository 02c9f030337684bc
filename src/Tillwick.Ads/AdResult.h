#pragma once

#include "Tillwick.Ads/AdInfo.h"
#include "Tillwick.Core/player/AdPlacement.h"

#include <map>
#include <optional>
#include <string>

namespace Quorvel::Tillwick {

enum class AdShowResult { Failed, Skipped, Finished, None };

// The result of an ad. AdStarted and AdClosed send it with AdShowResult::None.
struct AdResult {
    AdPlacement placement = AdPlacement::any;
    AdShowResult result = AdShowResult::None;
    std::optional<AdInfo> adInfo = {}; // missing if the ad network sent none
    int floorValue = 0;                // minimum price, in dollars per thousand views

    // Returns what reports contain: the placement, the result, and the minimum price, if there is one.
    std::map<std::string, std::string> asDictionary() const;
};

} // namespace Quorvel::Tillwick
