/*
 * Manages a list of rewarded units, each loaded with its own bid floor, and selects the first in
 * list order that is ready.
 */
#include "Tillwick.Max/WaterfallAdUnitStrategy.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Max/IMaxSdkAdapter.h"
#include "Tillwick.Max/MaxAdUnits.h"

#include <algorithm>

namespace Quorvel::Tillwick {

void WaterfallAdUnitStrategy::ApplyPreInitParameters(IMaxSdkAdapter& adapter) const {
    auto all = _units;
    // The number of skipped units is ignored here, since MaxSdkInitUnits::Collect logs that
    // mix-up.
    MaxInterstitialUnits::AppendTo(all, _units, _config);
    adapter.SetExtraParameter("disable_b2b_ad_unit_ids", Kiln::Join(all, ","));
}

void WaterfallAdUnitStrategy::ApplyBidFloor(const std::string& adUnitId, IMaxSdkAdapter& adapter) const {
    adapter.SetRewardedAdExtraParameter(adUnitId, IMaxSdkAdapter::BidFloorKey, BidFloorOf(adUnitId, _config));
}

std::string WaterfallAdUnitStrategy::SelectReadyUnit(const IMaxSdkAdapter& adapter) const {
    const auto ready =
        std::ranges::find_if(_units, [&](const auto& unit) { return adapter.IsRewardedAdReady(unit); });
    // Empty means that no unit is ready, and MaxAdService::ShowAd then reports a failure.
    return ready == _units.end() ? "" : *ready;
}

} // namespace Quorvel::Tillwick
