#pragma once

#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Max/IAdUnitStrategy.h"

#include <string>
#include <vector>

// Lists of the ad units that others need.
namespace Quorvel::Tillwick {

// As the ad network reads it: "7.00".
std::string BidFloorOf(const std::string& adUnitId, const IMaxConfig& config);

namespace MaxInterstitialUnits {
// Adds the interstitial units, each once. One that is a rewarded unit by mistake is left out; answers how
// many there were.
int AppendTo(std::vector<std::string>& target, const std::vector<std::string>& rewardedUnits,
             const IMaxConfig& config);
} // namespace MaxInterstitialUnits

namespace MaxSdkInitUnits {
// Those with which the ad network is started.
std::vector<std::string> Collect(const IAdUnitStrategy& strategy, const IMaxConfig& config);
} // namespace MaxSdkInitUnits

} // namespace Quorvel::Tillwick
