#pragma once

#include <string>

namespace Quorvel::Tillwick {

// What the ad network tells about an ad.
struct AdInfo {
    std::string AdUnitId;
    std::string AdFormat;
    std::string NetworkName;
    std::string NetworkPlacement;
    std::string Placement; // as the game named it when it asked for the ad
    double Revenue = 0;
    std::string RevenuePrecision;
    std::string Country; // of the player
    std::string CreativeId;
};

// An ad that was paid for.
using ImpressionData = AdInfo;

} // namespace Quorvel::Tillwick
