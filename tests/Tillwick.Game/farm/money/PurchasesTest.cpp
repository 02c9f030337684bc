#include "Tillwick.Game/farm/money/Purchases.h"

#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/farm/upgrades/CashUpgrades.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgrades.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"

namespace Quorvel::Tillwick {

class PurchasesTest : public FarmTest {
protected:
    BuyableUpgradeItem Offer(const std::string& id) const {
        const auto* item = farm.Get<CashUpgrades>().IdToItem.Find(id);
        return {item ? *item : *farm.Get<SeedUpgrades>().IdToItem.Find(id), Game(),
                farm.Get<TechTreeMultipliers>()};
    }
};

TEST_F(PurchasesTest, StacksAreBoughtWithTheLastCoin) {
    auto& carrots = farm.Open(1);
    SetCoins(9);
    Shop().BuyProductionStack(carrots);
    EXPECT_EQ(carrots.State->ProductionAmount.Value(), 1);
    SetCoins(10);
    Shop().BuyProductionStack(carrots);
    EXPECT_EQ(carrots.State->ProductionAmount.Value(), 2);
    EXPECT_EQ(Coins(), 0);
    Shop().SetUpgradeStep(UpgradeStep::Max);
    SetCoins(1000);
    Shop().BuyProductionStack(carrots);
    EXPECT_GT(carrots.State->ProductionAmount.Value(), 10);
    EXPECT_LT(Coins(), carrots.StackPrice.Value().ToDouble());
}

TEST_F(PurchasesTest, APlotIsBoughtWithTheChosenCrop) {
    std::vector<int> bought;
    const auto notices = Shop().PaidPlotUnlocked.Subscribe([&](int position) { bought.push_back(position); });
    auto& cows = farm.Plot(2);
    SetCoins(59);
    Shop().StartCropSelection(cows);
    Shop().ActivateAndUnlockPlotWithCrop(cows, "Goats");
    EXPECT_FALSE(Game().Plots.SelectCropForPlot.Value());
    EXPECT_EQ(&farm.Plot(2), &cows);
    SetCoins(61);
    cows.PlotClicked();
    EXPECT_EQ(Game().Plots.SelectCropForPlot.Value().Get(), &cows);
    Shop().ActivateAndUnlockPlotWithCrop(cows, "Goats");
    EXPECT_FLOAT_EQ(Coins(), 1);
    EXPECT_EQ(bought, std::vector{2});
    EXPECT_EQ(farm.Plot(2).Data->Name, "Goats");
    EXPECT_EQ(Game().CurrentLocation.CurrentPlotNames[1], "Goats");
    farm.Play(6.2);
    EXPECT_TRUE(farm.Plot(2).cropReady.Value());
}

TEST_F(PurchasesTest, APlotOpenedForFreeIsSavedToo) {
    farm.Open(1);
    farm.Play(31, 1);
    farm.Restart(); // as after a crash
    EXPECT_FALSE(farm.Plot(1).State->Locked.Value());
}

TEST_F(PurchasesTest, EachUpgradeIsBoughtOnce) {
    std::vector<std::string> payments;
    const auto notices =
        Game().Funds.Spend.Subscribe([&](const FundsSpent& spent) { payments.push_back(spent.spendDetail); });
    auto& carrots = farm.Open(1);
    SetCoins(100);
    for (const auto* id : {"player__7", "Carrots_4", "player__7"}) {
        const auto offer = Offer(id);
        Shop().BuyCashUpgrade(offer, offer.GetPlotManager());
    }
    EXPECT_EQ(Coins(), 92);
    EXPECT_EQ(carrots.CycleProfit.Value(), 16); // doubled for all crops, then for carrots
    Game().CurrentLocation.PrestigePoints.Set(50);
    Shop().BuySeedUpgrade(Offer("player_7"), nullptr);
    Shop().BuySeedUpgrade(Offer("player_7"), nullptr);
    EXPECT_EQ(Game().CurrentLocation.PrestigePoints.Value(), 30);
    EXPECT_FLOAT_EQ(farm.Get<PlotFactors>().CurrentSeedUpgrades.currentSeedBonusPercentage.Value(), 20);
    EXPECT_EQ(payments, (std::vector<std::string>{"all profit x2", "Carrots profit x2", "seedBoost x1.2"}));
}

TEST_F(PurchasesTest, APlotsUpgradesAreOfferedOnlyAfterItIsUnlocked) {
    std::vector<bool> buyable;
    const auto offer = Offer("Carrots_4");
    const auto button = offer.ItemBuyableObservable().Subscribe([&](bool is) { buyable.push_back(is); });
    SetCoins(50);
    EXPECT_EQ(Shop().CashUpgradesForCurrentFarm().size(), 2U); // the upgrades for all plots
    farm.Open(1);
    EXPECT_EQ(Shop().CashUpgradesForCurrentFarm().size(), 3U);
    SetCoins(7);
    SetCoins(4);
    EXPECT_EQ(buyable, (std::vector{false, true, false}));
}

} // namespace Quorvel::Tillwick
