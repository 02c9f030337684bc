#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Quorvel::Tillwick {

// The game's ad units, and the minimum price per thousand views for each.
class IMaxConfig {
public:
    virtual ~IMaxConfig() = default;
    virtual std::string MaxRewardedAdUnitId() const = 0;
    virtual std::string MaxRewardedHighFloorAdUnitId() const = 0;
    virtual std::vector<std::string> AllRewardedAdUnitIds() const = 0;
    virtual std::string MaxInterstitialAdUnitId() const = 0;
    virtual std::string MaxInterstitialHighFloorAdUnitId() const = 0;
    virtual std::vector<std::string> AllInterstitialAdUnitIds() const = 0;
    virtual bool WaterfallEnabled() const = 0;
    virtual double GetBidFloorCpm(std::string_view adUnitId) const = 0;
};

} // namespace Quorvel::Tillwick
