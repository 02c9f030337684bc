#pragma once

#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/crops/Milestones.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Prices, profit and time of the crops that share one row of the economy table.
struct PlotEconomyData {
    static constexpr const char* INGREDIENTS = "ingredients";

    std::string ID;
    BigDouble IngredientUnlockPrice;
    BigDouble IngredientInitialPrice;
    // The factor by which each stack raises the price.
    float IngredientPriceMultiplier = 1;
    BigDouble IngredientInitialProfit;
    // Seconds of a round.
    float IngredientInitialTime = 1;
    Tillwick::Milestones Milestones;
    int CollectExperiencePoints = 1;

    // The rows of a location's economy table.
    static std::vector<std::shared_ptr<PlotEconomyData>> parse(const std::string& location,
                                                               const std::string& tableName);

    float CurrentMilestoneProfitMultiplier(float productionAmount) const {
        return Milestones.CurrentMilestoneProfitMultiplier(productionAmount);
    }
    float MilestonedProductionTime(float productionAmount) const {
        return Milestones.CurrentMilestoneTimeMultiplier(productionAmount) * IngredientInitialTime;
    }
    float NextMilestone(float productionAmount) const { return Milestones.NextMilestone(productionAmount); }
    float PreviousMilestone(float productionAmount) const {
        return Milestones.PreviousMilestone(productionAmount);
    }
};

} // namespace Quorvel::Tillwick
