#pragma once

#include <string_view>

namespace Quorvel::Tillwick {

// What a booster changes. Tables name the values.
enum class BoosterType {
    profit,      // multiplies a profit
    cutTime,     // multiplies a round's time
    addToStack,  // adds that many stacks
    seedBoost,   // adds (multiplier - 1) x 100 percent to the seed bonus
    cutPrice,    // multiplies the price of a stack
    unlockFarmer // gives the plot its farmer; the multiplier is not used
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
