/*
 * Estimates what an upgrade paid with seeds does to the income, without changing the farm. It
 * scales the present income of each unlocked plot by the change in the seeds' multiplier, and by
 * the booster where it applies.
 */
#include "Tillwick.Game/shop/page/IncomeChange.h"

#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"

namespace Quorvel::Tillwick {

// Returns how many percentage points of profit the booster adds per seed.
static float MorePerSeed(const Booster& booster) {
    // A multiplier of 1.02 gives 2 points.
    return booster.BoosterType == BoosterType::seedBoost ? (booster.Multiplier - 1) * 100 : 0;
}

IncomeChange IncomeChange::By(const BuyableUpgradeItem& item, const GameService& game,
                              const PlotFactors& factors) {
    const auto& upgrade = *item.Item;
    const auto seeds = game.CurrentLocation.PrestigePoints.Value();
    const auto left = seeds - item.Price.Value();
    const auto now = factors.PrestigeMultiplier(seeds);
    // Divided by the present multiplier, because the plots' incomes already contain it. If it
    // falls from 2 to 1.9, bySeeds is 0.95, and a plot that earns 100 and has a booster factor of
    // 3 gets to 285.
    const auto bySeeds = factors.PrestigeMultiplier(left, MorePerSeed(upgrade.booster)) / now;
    IncomeChange change;
    for (const auto& plot : game.Plots.UnlockedPlots) {
        const bool isForPlot = upgrade.isGlobal || upgrade.PlotName == plot->Data->Name;
        const auto income = plot->IncomePerSecond();
        change.Before += income;
        change.After += income * bySeeds * (isForPlot ? plot->IncomeFactorOf(upgrade.booster) : 1);
    }
    // Leaves out the booster, so only the loss of the seeds remains.
    change.Later = change.Before * factors.PrestigeMultiplier(left) / now;
    return change;
}

} // namespace Quorvel::Tillwick
