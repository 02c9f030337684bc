#pragma once

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class IMaxSdkAdapter;

// Decides which rewarded ad units there are, how they are prepared, and which one is shown.
class IAdUnitStrategy {
public:
    virtual ~IAdUnitStrategy() = default;
    virtual const std::vector<std::string>& ManagedAdUnitIds() const = 0;
    // Called before the network starts.
    virtual void ApplyPreInitParameters(IMaxSdkAdapter& adapter) const = 0;
    // Called before each load.
    virtual void ApplyBidFloor(const std::string& adUnitId, IMaxSdkAdapter& adapter) const = 0;
    // Empty when none is ready.
    virtual std::string SelectReadyUnit(const IMaxSdkAdapter& adapter) const = 0;
    bool IsAnyAdReady(const IMaxSdkAdapter& adapter) const { return !SelectReadyUnit(adapter).empty(); }
};

} // namespace Quorvel::Tillwick
