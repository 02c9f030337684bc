/*
 * Sells stacks, upgrades and plots for coins or seeds through Funds, and lists the upgrades that
 * concern the current farm. An upgrade is looked up in the location's bought list, paid, applied
 * to its plot, recorded and then announced, so a failed payment changes nothing. Stacks go the
 * other way, planted first and paid after. A paid unlock is the free unlock with a payment before
 * it and a notice after it.
 */
#include "Tillwick.Game/farm/money/Purchases.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/farm/upgrades/CashUpgrades.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgrades.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<Purchases> listed;

namespace {

constexpr const char* notSpecified = "not specified";
constexpr const char* storePurchase = "StorePurchase";

std::string Owner(const UpgradeItem& item) { return item.isGlobal ? "all" : item.PlotName; }

bool Holds(const Kiln::Collection<std::shared_ptr<UpgradeItem>>& bought, const UpgradeItem& item) {
    // Compares ids, so a different object for the same upgrade also counts as bought.
    return std::ranges::any_of(bought, [&](const auto& other) { return other->id == item.id; });
}

} // namespace

void Purchases::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Purchases>(info)
        .Member("upgradeStep", &Purchases::upgradeStep)
        .Member("UpgradeBought", &Purchases::UpgradeBought)
        .Member("PaidPlotUnlocked", &Purchases::PaidPlotUnlocked);
}

void Purchases::BuyProductionStack(PlotManager& plot) {
    // Kept in a local so that the price checked is the price paid, even if planting changes
    // StackPrice.
    const BigDouble price = plot.StackPrice.Value();
    // Needed although SpendFunds checks too: by then the stacks are planted, and its result is not
    // looked at.
    if (_game.Funds.CurrentBalance(CurrencyType::Coin) < price) return;
    // Plants before paying, so that subscribers to the payment already see the new stacks.
    plot.AddToProduction(plot.AmountToPlant.Value());
    _game.Funds.SpendFunds(price, CurrencyType::Coin, notSpecified, notSpecified);
}

void Purchases::BuyCashUpgrade(const BuyableUpgradeItem& item, PlotManager* plot) {
    const auto& upgrade = item.Item;
    if (Holds(_game.CurrentLocation.CashUpgradeItems, *upgrade)) return;
    const std::string detail = Owner(*upgrade) + " " + UpgradeSpendDetail(*upgrade);
    if (!_game.Funds.SpendFunds(item.Price.Value(), CurrencyType::Coin, storePurchase, detail)) return;
    // Without a plot, the upgrade is just recorded in the location's list.
    if (plot) plot->AddCashUpgrade(*upgrade);
    // Recorded before the notice, so that subscribers to UpgradeBought already find it in the
    // list.
    _game.CurrentLocation.CashUpgradeItems.Add(upgrade);
    UpgradeBought.Publish(true);
}

void Purchases::BuySeedUpgrade(const BuyableUpgradeItem& item, PlotManager* plot) {
    const auto& upgrade = item.Item;
    if (Holds(_game.CurrentLocation.SeedUpgradeItems, *upgrade)) return;
    const auto type = upgrade->booster.BoosterType;
    // Other types are reported without an owner: a global profit booster of 2 gives "all profit
    // x2", while an unlockFarmer gives just "unlockFarmer".
    const bool namesOwner =
        type == BoosterType::profit || type == BoosterType::addToStack || type == BoosterType::cutPrice;
    const std::string detail = (namesOwner ? Owner(*upgrade) + " " : "") + UpgradeSpendDetail(*upgrade);
    if (!_game.Funds.SpendFunds(item.Price.Value(), CurrencyType::Seed, storePurchase, detail)) return;
    if (plot) plot->AddSeedUpgrade(*upgrade);
    _game.CurrentLocation.SeedUpgradeItems.Add(upgrade);
    UpgradeBought.Publish(true);
}

std::string Purchases::UpgradeSpendDetail(const UpgradeItem& item) {
    const std::string type = Kiln::EnumText(item.booster.BoosterType);
    if (item.booster.BoosterType == BoosterType::unlockFarmer) return type;
    return type + " x" + Kiln::NumberText(item.booster.Multiplier);
}

void Purchases::StartCropSelection(PlotManager& plot) {
    // Nothing is paid here; the payment happens in ActivateAndUnlockPlotWithCrop, which checks the
    // balance again.
    if (plot.Data->Economy->IngredientUnlockPrice <= _game.CurrentLocation.Money.Value())
        _game.Plots.SelectCropForPlot.SetAndNotify(plot);
}

void Purchases::ActivateAndUnlockPlotWithCrop(PlotManager& old, const std::string& cropName) {
    // The price is that of the crop already on the locked plot, not of cropName. This matches the
    // check in StartCropSelection.
    const BigDouble price = old.Data->Economy->IngredientUnlockPrice;
    // Read before ReplacePlot puts another plot in the place of the old one, because the notice at
    // the end needs it.
    const int position = old.Data->FarmPosition;
    if (!_game.Funds.SpendFunds(price, CurrencyType::Coin, notSpecified, notSpecified)) return;
    ActivateAndUnlockPlotWithCropForFree(old, cropName);
    PaidPlotUnlocked.Publish(position);
}

void Purchases::ActivateAndUnlockPlotWithCropForFree(PlotManager& old, const std::string& cropName) {
    // From here on the work is done on the plot that ReplacePlot returns, not on the old one.
    auto& plot = _game.Plots.ReplacePlot(old, cropName);
    plot.Unlock();
    plot.ActivateFarm();
}

UpgradeItems Purchases::CashUpgradesForCurrentFarm() const { return ForCurrentFarm(_cashUpgrades); }

UpgradeItems Purchases::SeedUpgradesForCurrentFarm() const { return ForCurrentFarm(_seedUpgrades); }

UpgradeItems Purchases::ForCurrentFarm(const UpgradeCatalog& catalog) const {
    UpgradeItems items;
    std::ranges::copy_if(catalog.levels, std::back_inserter(items), [this](const auto& item) {
        if (item->isGlobal) return true;
        // A plot upgrade is left out both when the farm has no plot of that name and when the plot
        // is still locked.
        const auto* plot = _game.Plots.FindPlot(item->PlotName);
        return plot && !plot->State->Locked.Value();
    });
    return items;
}

} // namespace Quorvel::Tillwick
