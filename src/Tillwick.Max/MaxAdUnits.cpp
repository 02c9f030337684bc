/*
 * Formats bid floors for the ad network and gathers the ad unit ids it is started with: first the
 * rewarded units, then the interstitial units that aren't among them.
 */
#include "Tillwick.Max/MaxAdUnits.h"

#include "Kiln/base/Format.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static bool Contains(const std::vector<std::string>& units, const std::string& unit) {
    return std::ranges::find(units, unit) != units.end();
}

std::string BidFloorOf(const std::string& adUnitId, const IMaxConfig& config) {
    return Kiln::Format("{0:F2}", config.GetBidFloorCpm(adUnitId));
}

int MaxInterstitialUnits::AppendTo(std::vector<std::string>& target,
                                   const std::vector<std::string>& rewardedUnits, const IMaxConfig& config) {
    int skipped = 0;
    for (const auto& unit : config.AllInterstitialAdUnitIds()) {
        if (unit.empty()) continue;
        // With rewardedUnits and target both {r1} and configured interstitials {i1, r1, i1},
        // target becomes {r1, i1} and 1 is returned; the repeated i1 isn't counted.
        if (Contains(rewardedUnits, unit))
            ++skipped;
        else if (!Contains(target, unit))
            target.push_back(unit);
    }
    return skipped;
}

std::vector<std::string> MaxSdkInitUnits::Collect(const IAdUnitStrategy& strategy, const IMaxConfig& config) {
    auto units = strategy.ManagedAdUnitIds();
    // The strategy's own list is passed for the comparison, since units grows during the call and
    // a repeated interstitial would then count as a rewarded one.
    if (MaxInterstitialUnits::AppendTo(units, strategy.ManagedAdUnitIds(), config) > 0)
        Debug::LogException(NonFatalException("[Ads] interstitial ad unit id equals a rewarded ad unit id; "
                                              "interstitial unit skipped"));
    return units;
}

} // namespace Quorvel::Tillwick
