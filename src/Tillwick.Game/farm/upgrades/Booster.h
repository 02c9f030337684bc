#pragma once

#include <string_view>

namespace Quorvel::Tillwick {

// What a booster changes, and where it works: as a milestone, for a single plot or for the whole farm. Tables
// contain these names.
enum class BoosterType {
    profit,      // multiplies the profit, in all three places
    cutTime,     // multiplies a round's time: as a milestone, or as a coin upgrade of the whole farm
    addToStack,  // adds this many stacks to a single plot
    seedBoost,   // adds (multiplier - 1) x 100 percent to the seed bonus of the whole farm
    cutPrice,    // multiplies the price of a single plot's stacks
    unlockFarmer // gives a single plot its farmer; the multiplier is not used
};

// The currency in which a booster is paid. Milestones count as bought with coins.
enum class BoosterCurrency { currencyCash, currencySeeds };

// A small multiplier that plots earn by milestones and players buy as upgrades.
struct Booster {
    Tillwick::BoosterType BoosterType = Tillwick::BoosterType::profit;
    float Multiplier = 1;
    BoosterCurrency Currency = BoosterCurrency::currencyCash;

    // Reads a cell such as "cutTimeX0.5". An unknown type counts as profit. An unreadable multiplier is an
    // error.
    static Booster parseBooster(std::string_view text, BoosterCurrency currency);

    friend bool operator==(const Booster& a, const Booster& b) = default;
};

} // namespace Quorvel::Tillwick
