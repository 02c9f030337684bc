#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/crops/PlotEconomyData.h"

namespace Quorvel::Tillwick {

// How many stacks one purchase buys: up to the next milestone, or all that can be paid, for the last two.
enum class UpgradeStep { One, Ten, Milestone, Max };

// A number of stacks and what they cost together.
struct StackOffer {
    float stacks = 1;
    BigDouble cost;
};

// What the stacks of a plot cost. Each is dearer than the one before it. Amounts are the stacks that the plot
// has before it gets more, and the multiplier is the plot's own discount.
class StackCosts {
public:
    explicit StackCosts(const PlotEconomyData& economy) : _economy(economy) {}

    // What a purchase in that step buys.
    StackOffer Offer(UpgradeStep step, float prodAmount, BigDouble money, float multiplier) const;

    BigDouble GetUpgradeCost(float prodAmount, float multiplier) const;
    BigDouble GetUpgradeCostRepeat(float prodAmount, int repeat, float multiplier) const;
    // Up to the next multiple of ten.
    StackOffer GetUpgradeTen(float prodAmount, float multiplier) const;
    // Up to the next milestone; one stack when all are reached.
    StackOffer GetUpgradeMilestone(float prodAmount, float multiplier) const;
    // As many as the money pays, and at least one.
    StackOffer GetUpgradeMax(float prodAmount, BigDouble money, float multiplier) const;

private:
    // What that many stacks cost together when the first of them costs this.
    BigDouble Sum(BigDouble first, int repeat) const;

    const PlotEconomyData& _economy;
};

} // namespace Quorvel::Tillwick
