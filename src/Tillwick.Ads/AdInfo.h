#pragma once

#include <string>

namespace Quorvel::Tillwick {

// The ad network's information about an ad.
struct AdInfo {
    std::string AdUnitId;
    std::string AdFormat;
    std::string NetworkName;
    std::string NetworkPlacement;
    std::string Placement; // the name that the game gave when it showed the ad
    double Revenue = 0;
    std::string RevenuePrecision;
    std::string Country; // the player's country
    std::string CreativeId;
};

// Information about a paid ad view.
using ImpressionData = AdInfo;

} // namespace Quorvel::Tillwick
