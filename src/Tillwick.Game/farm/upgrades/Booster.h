#pragma once

#include <string_view>

namespace Quorvel::Tillwick {

// What a booster changes, and where it works: as a milestone, for a single plot or for the whole farm. Tables
// name the values.
enum class BoosterType {
    profit,      // multiplies a profit, everywhere
    cutTime,     // multiplies a round's time: as a milestone, or for the whole farm when coins buy it
    addToStack,  // adds that many stacks to a single plot
    seedBoost,   // adds (multiplier - 1) x 100 percent to the seed bonus of the whole farm
    cutPrice,    // multiplies the price of a single plot's stacks
    unlockFarmer // gives a single plot its farmer; the multiplier is not used
};

// What the upgrade that carries a booster costs. Milestones count as bought with coins.
enum class BoosterCurrency { currencyCash, currencySeeds };

// A small multiplier that plots earn by milestones and players buy as upgrades.
struct Booster {
    Tillwick::BoosterType BoosterType = Tillwick::BoosterType::profit;
    float Multiplier = 1;
    BoosterCurrency Currency = BoosterCurrency::currencyCash;

    // Reads a cell such as "cutTimeX0.5". A type that is not known counts as profit; a multiplier that can't
    // be read is an error.
    static Booster parseBooster(std::string_view text, BoosterCurrency currency);

    friend bool operator==(const Booster& a, const Booster& b) = default;
};

} // namespace Quorvel::Tillwick
