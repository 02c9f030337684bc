/*
 * Computes what one purchase of stacks costs on a plot. Offer picks the step; the larger steps
 * settle a number of stacks and price it through Sum, a geometric series that starts at
 * GetUpgradeCost. Only a reference to the economy data is kept, so that data must outlive the
 * object.
 */
#include "Tillwick.Game/farm/planting/StackCosts.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

// Uses logarithms, because BigDouble::Pow counts the digits of a large power one by one.
static BigDouble Power(double base, int exponent) {
    // The whole part of the logarithm becomes the exponent, the rest the mantissa: 2 to the power
    // of 10 has 3.0103, which gives 1.024 and 3.
    const double digits = std::log10(base) * exponent;
    const double whole = std::floor(digits);
    return BigDouble::create(std::pow(10, digits - whole), static_cast<std::int64_t>(whole));
}

StackOffer StackCosts::Offer(UpgradeStep step, float prodAmount, BigDouble money, float multiplier) const {
    switch (step) {
    case UpgradeStep::Ten:
        return GetUpgradeTen(prodAmount, multiplier);
    case UpgradeStep::Milestone:
        return GetUpgradeMilestone(prodAmount, multiplier);
    case UpgradeStep::Max:
        return GetUpgradeMax(prodAmount, money, multiplier);
    default:
        return {1, GetUpgradeCost(prodAmount, multiplier)};
    }
}

BigDouble StackCosts::GetUpgradeCost(float prodAmount, float multiplier) const {
    return _economy.IngredientInitialPrice *
           BigDouble::Pow(_economy.IngredientPriceMultiplier, prodAmount - 1) * multiplier;
}

BigDouble StackCosts::GetUpgradeCostRepeat(float prodAmount, int repeat, float multiplier) const {
    return Sum(GetUpgradeCost(prodAmount, multiplier), repeat);
}

BigDouble StackCosts::Sum(BigDouble first, int repeat) const {
    if (repeat <= 0) return BigDouble::ZERO;
    const double growth = _economy.IngredientPriceMultiplier;
    // The formula below would divide by zero here.
    if (growth == 1) return first * repeat;
    // With a first price of 10, growth 2 and 3 stacks: 10 * (8 - 1) / 1 = 70, the same as 10 + 20
    // + 40.
    return first * (Power(growth, repeat) - 1) / (growth - 1);
}

StackOffer StackCosts::GetUpgradeTen(float prodAmount, float multiplier) const {
    // 23 stacks lack 7, but 20 lack a full 10, so the result is never 0.
    const int missing = 10 - static_cast<int>(std::fmod(prodAmount, 10.0F));
    return {static_cast<float>(missing), GetUpgradeCostRepeat(prodAmount, missing, multiplier)};
}

StackOffer StackCosts::GetUpgradeMilestone(float prodAmount, float multiplier) const {
    const float missing = std::ceil(_economy.NextMilestone(prodAmount) - prodAmount);
    const int stacks = static_cast<int>(std::max(missing, 1.0F));
    return {static_cast<float>(stacks), GetUpgradeCostRepeat(prodAmount, stacks, multiplier)};
}

// Solves the formula in Sum for the number of stacks, and corrects the result for rounding.
StackOffer StackCosts::GetUpgradeMax(float prodAmount, BigDouble money, float multiplier) const {
    constexpr double most = 1e6; // far beyond what anybody can pay
    const BigDouble first = GetUpgradeCost(prodAmount, multiplier);
    const double growth = _economy.IngredientPriceMultiplier;
    const BigDouble affordable = money / first;
    double count = affordable.ToDouble();
    if (growth > 1) {
        // Reverses the example in Sum: 70 coins at a first price of 10 give 7, then 7 * (2 - 1) +
        // 1 = 8, and log 8 / log 2 = 3 stacks.
        const BigDouble power = affordable * (growth - 1) + 1;
        count = (std::log10(power.numerator()) + static_cast<double>(power.exponent())) / std::log10(growth);
    }
    // Limited before the cast, because a double outside the range of int can't be converted. The
    // lower limit offers one stack even when the money is too little.
    int stacks = static_cast<int>(std::clamp(std::floor(count), 1.0, most));
    // Players pay the rounded price.
    const auto isAffordable = [&](int number) { return Sum(first, number).RoundSmall() <= money; };
    if (stacks < most && isAffordable(stacks + 1)) ++stacks;
    if (stacks > 1 && !isAffordable(stacks)) --stacks;
    return {static_cast<float>(stacks), Sum(first, stacks)};
}

} // namespace Quorvel::Tillwick
