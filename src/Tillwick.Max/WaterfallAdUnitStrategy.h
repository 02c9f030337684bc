#pragma once

#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Max/IAdUnitStrategy.h"

namespace Quorvel::Tillwick {

// Uses several rewarded units, each with a lowest price. Shows the first one that is ready, so the most
// expensive must come first.
class WaterfallAdUnitStrategy : public IAdUnitStrategy {
public:
    explicit WaterfallAdUnitStrategy(const IMaxConfig& config)
        : _config(config), _units(config.AllRewardedAdUnitIds()) {}

    const std::vector<std::string>& ManagedAdUnitIds() const override { return _units; }
    void ApplyPreInitParameters(IMaxSdkAdapter& adapter) const override;
    void ApplyBidFloor(const std::string& adUnitId, IMaxSdkAdapter& adapter) const override;
    std::string SelectReadyUnit(const IMaxSdkAdapter& adapter) const override;

private:
    const IMaxConfig& _config;
    const std::vector<std::string> _units;
};

} // namespace Quorvel::Tillwick
