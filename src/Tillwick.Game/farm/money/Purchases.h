#pragma once

#include "Tillwick.Game/farm/GameService.h"

#include <string>

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;

// Everything that the player buys for the farm: stacks, plots and upgrades. What can't be paid is not bought.
class Purchases {
public:
    static void Describe(Kiln::ClassInfo& info);
    explicit Purchases(GameService& game) : _game(game) {}

    void SetUpgradeStep(UpgradeStep step) { _game.upgradeStep.Set(step); }
    void BuyProductionStack(PlotManager& plot);
    // An upgrade of a single plot comes with that plot. Each upgrade is sold once.
    void BuyCashUpgrade(const BuyableUpgradeItem& item, PlotManager* plot);
    void BuySeedUpgrade(const BuyableUpgradeItem& item, PlotManager* plot);
    // How payments for an upgrade are named: "profit x2", "unlockFarmer".
    static std::string UpgradeSpendDetail(const UpgradeItem& item);

    // Opens the choice of a crop for a locked plot that can be paid.
    void StartCropSelection(PlotManager& plot);
    void ActivateAndUnlockPlotWithCrop(PlotManager& old, const std::string& cropName);
    void ActivateAndUnlockPlotWithCropForFree(PlotManager& old, const std::string& cropName);

    // The upgrades on sale for the whole farm and for the plots that are unlocked.
    UpgradeItems CashUpgradesForCurrentFarm() const;
    UpgradeItems SeedUpgradesForCurrentFarm() const;

private:
    UpgradeItems ForCurrentFarm(const UpgradeCatalog& catalog) const;

    GameService& _game;
};

} // namespace Quorvel::Tillwick
