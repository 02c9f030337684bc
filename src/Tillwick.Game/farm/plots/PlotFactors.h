#pragma once

#include "Tillwick.Game/farm/plots/PlotProfit.h"
#include "Tillwick.Game/farm/upgrades/CurrentUpgrades.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class DurableMultipliers;
class EventMultipliers;
class EventState;
class GameSettings;
class TechTreeMultipliers;
class Weather;

// What multiplies the work of all plots alike: everything that the player owns, has bought or has researched
// is combined here once, and each plot adds only what is its own.
class PlotFactors {
    template <class T> using Value = Kiln::ReadOnlyProperty<T>;

public:
    static void Describe(Kiln::ClassInfo& info);

    PlotFactors(const EventState& currentLocation, const GameSettings& settings,
                const DurableMultipliers& owned, const Weather& weather, const TechTreeMultipliers& research,
                const EventMultipliers& eventMultipliers);

    // What was bought for the location.
    const CurrentUpgrades CurrentCashUpgrades;
    const CurrentUpgrades CurrentSeedUpgrades;

    const Value<float> PercentagePerSeed; // of profit, before what the player owns for good
    const Value<SharedProfit> Profit;
    const Value<BigDouble> RoundTime;
    // Of the crop that grows while somebody plays, and while nobody does.
    const Value<float> OnlineIncomeModifier;
    const Value<BigDouble> CurrentOfflineCoinMultiplier;

    // By which so many seeds multiply the profit, now or with that much more percent for each.
    BigDouble PrestigeMultiplier(BigDouble seeds, float morePercentage = 0) const;

private:
    const DurableMultipliers& _owned;
};

} // namespace Quorvel::Tillwick
