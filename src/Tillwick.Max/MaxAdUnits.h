#pragma once

#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Max/IAdUnitStrategy.h"

#include <string>
#include <vector>

// Helpers for ad units.
namespace Quorvel::Tillwick {

// Returns the lowest price as the ad network reads it: "7.00".
std::string BidFloorOf(const std::string& adUnitId, const IMaxConfig& config);

namespace MaxInterstitialUnits {
// Adds the interstitial units, each once. Skips those that are rewarded units by mistake, and returns their
// number.
int AppendTo(std::vector<std::string>& target, const std::vector<std::string>& rewardedUnits,
             const IMaxConfig& config);
} // namespace MaxInterstitialUnits

namespace MaxSdkInitUnits {
// Returns the units with which the ad network is started.
std::vector<std::string> Collect(const IAdUnitStrategy& strategy, const IMaxConfig& config);
} // namespace MaxSdkInitUnits

} // namespace Quorvel::Tillwick
