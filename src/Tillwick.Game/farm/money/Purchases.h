#pragma once

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/planting/StackCosts.h"
#include "Tillwick.Game/farm/upgrades/UpgradeCatalog.h"

#include <string>

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;
class CashUpgrades;
class PlotManager;
class SeedUpgrades;

// Buys things for the farm: stacks, plots and upgrades. Does nothing if they are too expensive.
class Purchases {
public:
    static void Describe(Kiln::ClassInfo& info);

    Purchases(GameService& game, const CashUpgrades& cashUpgrades, const SeedUpgrades& seedUpgrades)
        : _game(game), _cashUpgrades(cashUpgrades), _seedUpgrades(seedUpgrades) {}

    Kiln::Property<UpgradeStep> upgradeStep{UpgradeStep::One};
    void SetUpgradeStep(UpgradeStep step) { upgradeStep.Set(step); }
    void BuyProductionStack(PlotManager& plot);
    // The plot is null for an upgrade of the whole farm. Each upgrade is sold once.
    void BuyCashUpgrade(const BuyableUpgradeItem& item, PlotManager* plot);
    void BuySeedUpgrade(const BuyableUpgradeItem& item, PlotManager* plot);
    const Kiln::Subject<bool> UpgradeBought;
    // Describes an upgrade in reports of payments: "profit x2", "unlockFarmer".
    static std::string UpgradeSpendDetail(const UpgradeItem& item);

    // Lets the player choose a crop for a locked plot, unless it is too expensive.
    void StartCropSelection(PlotManager& plot);
    void ActivateAndUnlockPlotWithCrop(PlotManager& old, const std::string& cropName);
    void ActivateAndUnlockPlotWithCropForFree(PlotManager& old, const std::string& cropName);
    const Kiln::Subject<int> PaidPlotUnlocked; // the plot's position

    // The upgrades for the whole farm and for the plots that are unlocked, bought or not.
    UpgradeItems CashUpgradesForCurrentFarm() const;
    UpgradeItems SeedUpgradesForCurrentFarm() const;

private:
    UpgradeItems ForCurrentFarm(const UpgradeCatalog& catalog) const;

    GameService& _game;
    const CashUpgrades& _cashUpgrades;
    const SeedUpgrades& _seedUpgrades;
};

} // namespace Quorvel::Tillwick
