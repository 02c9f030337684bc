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

// The factors that all plots share, such as those of upgrades and research. They are combined here once, and
// each plot adds only its own.
class PlotFactors {
    template <class T> using Value = Kiln::ReadOnlyProperty<T>;

public:
    static void Describe(Kiln::ClassInfo& info);

    PlotFactors(const EventState& currentLocation, const GameSettings& settings,
                const DurableMultipliers& owned, const Weather& weather, const TechTreeMultipliers& research,
                const EventMultipliers& eventMultipliers);

    // The upgrades bought on this farm.
    const CurrentUpgrades CurrentCashUpgrades;
    const CurrentUpgrades CurrentSeedUpgrades;

    const Value<float> PercentagePerSeed; // added to the profit by each seed, before durable factors
    const Value<SharedProfit> Profit;
    const Value<BigDouble> RoundTime;
    // The second is for crop that farmers grow in time away and time skips, the first for all other crop.
    const Value<float> OnlineIncomeModifier;
    const Value<BigDouble> CurrentOfflineCoinMultiplier;

    // Returns the factor by which this many seeds multiply the profit, with morePercentage added to
    // PercentagePerSeed.
    BigDouble PrestigeMultiplier(BigDouble seeds, float morePercentage = 0) const;

private:
    const DurableMultipliers& _owned;
};

} // namespace Quorvel::Tillwick
