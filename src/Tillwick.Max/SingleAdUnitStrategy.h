/*
 * Supplies the one configured rewarded unit to the ad service; both parameter hooks do nothing.
 */
#pragma once

#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Max/IAdUnitStrategy.h"
#include "Tillwick.Max/IMaxSdkAdapter.h"

namespace Quorvel::Tillwick {

// Uses a single rewarded unit, without a lowest price.
class SingleAdUnitStrategy : public IAdUnitStrategy {
public:
    explicit SingleAdUnitStrategy(const IMaxConfig& config) : _units{config.MaxRewardedAdUnitId()} {}

    const std::vector<std::string>& ManagedAdUnitIds() const override { return _units; }
    void ApplyPreInitParameters(IMaxSdkAdapter&) const override {}
    void ApplyBidFloor(const std::string&, IMaxSdkAdapter&) const override {}
    std::string SelectReadyUnit(const IMaxSdkAdapter& adapter) const override {
        // The constructor puts exactly one id into the const list, so index 0 exists. An empty
        // result tells MaxAdService::ShowAd that no ad is ready.
        return adapter.IsRewardedAdReady(_units[0]) ? _units[0] : "";
    }

private:
    const std::vector<std::string> _units;
};

} // namespace Quorvel::Tillwick
