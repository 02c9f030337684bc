#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"

#include <cstdint>

namespace Quorvel::Tillwick {

// The factors of the profit that all plots share.
struct SharedProfit {
    BigDouble Seeds = 1;
    BigDouble CashUpgrades = 1;
    BigDouble SeedUpgrades = 1;
    int Gems = 1;
    BigDouble Event = 1;
    BigDouble Research = 1;

    friend bool operator==(const SharedProfit& a, const SharedProfit& b) = default;
};

// All factors of one plot's profit.
struct PlotProfit {
    float ShortRounds = 1;
    SharedProfit Shared;
    BigDouble OneCrop;
    float Milestones = 1;
    float CashUpgrades = 1;
    float SeedUpgrades = 1;
    std::int64_t Card = 1;
    BigDouble Research = 1;

    // The order of the factors matters: each step rounds.
    BigDouble Of(float crops) const {
        return BigDouble(ShortRounds) * Shared.Seeds * OneCrop * crops * Milestones * CashUpgrades *
               SeedUpgrades * Shared.CashUpgrades * Shared.SeedUpgrades * Shared.Gems * Shared.Event * Card *
               Shared.Research * Research;
    }

    friend bool operator==(const PlotProfit& a, const PlotProfit& b) = default;
};

} // namespace Quorvel::Tillwick
