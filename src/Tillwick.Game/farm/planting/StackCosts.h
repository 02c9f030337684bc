#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/crops/PlotEconomyData.h"

namespace Quorvel::Tillwick {

// How many stacks one purchase buys: Ten up to the next multiple of ten, Milestone up to the next milestone.
enum class UpgradeStep { One, Ten, Milestone, Max };

// A number of stacks and what they cost together.
struct StackOffer {
    float stacks = 1;
    BigDouble cost;
};

// The prices of a plot's stacks, which rise with each stack. prodAmount is the number of stacks before the
// purchase, and multiplier the plot's own price factor.
class StackCosts {
public:
    explicit StackCosts(const PlotEconomyData& economy) : _economy(economy) {}

    // Returns how many stacks one purchase buys with this step, and their price.
    StackOffer Offer(UpgradeStep step, float prodAmount, BigDouble money, float multiplier) const;

    BigDouble GetUpgradeCost(float prodAmount, float multiplier) const;
    BigDouble GetUpgradeCostRepeat(float prodAmount, int repeat, float multiplier) const;
    // Up to the next multiple of ten.
    StackOffer GetUpgradeTen(float prodAmount, float multiplier) const;
    // Up to the next milestone; one stack when all are reached.
    StackOffer GetUpgradeMilestone(float prodAmount, float multiplier) const;
    // As many as the money pays for, but at least one.
    StackOffer GetUpgradeMax(float prodAmount, BigDouble money, float multiplier) const;

private:
    // The price of this many stacks together, if the first costs this much.
    BigDouble Sum(BigDouble first, int repeat) const;

    const PlotEconomyData& _economy;
};

} // namespace Quorvel::Tillwick
