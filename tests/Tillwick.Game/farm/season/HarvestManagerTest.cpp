#include "Tillwick.Game/farm/season/HarvestManager.h"
#include "Tillwick.Game/boot/CleanLog.h"

#include "Kiln/canvas/Text.h"
#include "Kiln/motion/Animator.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotHarvest.h"
#include "Tillwick.Game/farm/plots/TouchPlot.h"
#include "Tillwick.Game/farm/season/HarvestForecast.h"
#include "Tillwick.Game/farm/season/HarvestSeedBagAnim.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/offers/OfferPlacement.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Max/LocalAdNetwork.h"
#include "Tillwick.Max/TestAd.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// The shipped game with five open beds, one too few for a harvest.
class HarvestManagerTest : public testing::Test {
protected:
    HarvestManagerTest() {
        for (int position = 1; position <= 5; ++position)
            Open(position);
        game.Wait(0.1);
    }
    void Open(int position) {
        auto& plot = farm().Plots.At(position);
        game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(plot, plot.Data->Name);
    }
    GameService& farm() const { return game.Get<GameService>(); }
    HarvestManager& Harvest() const {
        return *game.phone.engine.world.Find("HarvestManager")->Get<HarvestManager>();
    }
    void Sweep() const {
        for (int swipe = 0; swipe < PlotHarvest::swipes; ++swipe)
            for (const auto& plot : farm().Plots.UnlockedPlots)
                Touch(*plot);
    }
    BigDouble Seeds() const { return farm().CurrentLocation.PrestigePoints.Value(); }
    double Repair() const { return farm().CurrentLocation.FixHarvestTimer.Value(); }

    const CleanLog log;
    RunningGame game{SkipTutorial};
};

TEST_F(HarvestManagerTest, TheLastRequiredBedStartsOneRepairOfTheTractor) {
    EXPECT_TRUE(Harvest().Locked.Value());
    EXPECT_FALSE(Harvest().Available.Value());
    EXPECT_EQ(Repair(), 0);
    Open(6);
    EXPECT_TRUE(Harvest().Available.Value());
    EXPECT_EQ(Repair(), 86400);
    game.Wait(10);
    EXPECT_NEAR(Repair(), 86390, 1);
    Open(7);
    EXPECT_LT(Repair(), 86400);
    farm().CurrentLocation.FixHarvestTimer.Set(1000);
    farm().ReloadMain();
    game.Wait(3);
    EXPECT_LT(Repair(), 1000);
    EXPECT_TRUE(Harvest().FixingHarvesting.Value());
}

// Otherwise it would lead to a menu that advises against the harvest.
TEST_F(HarvestManagerTest, TheStarComesOnceTheTractorIsReadyAndAHarvestIsWorthIt) {
    Open(6);
    const auto hasStar = [&](double earnings) {
        farm().CurrentLocation.GenerationLifeTimeEarnings.Set(earnings);
        game.Wait(3);
        return Harvest().IsNews.Value();
    };
    EXPECT_FALSE(hasStar(1e12));
    farm().CurrentLocation.FixHarvestTimer.Set(0);
    EXPECT_TRUE(hasStar(1e12));
    EXPECT_FALSE(hasStar(0));
    Harvest().OpenMenu();
    EXPECT_FALSE(hasStar(1e12)) << "the menu shows it already";
    farm().UI->closeMenus("Close");
    farm().UI->SunHidesHud.Set(true);
    EXPECT_FALSE(hasStar(0));
    farm().UI->SunHidesHud.Set(false);
    EXPECT_FALSE(hasStar(1e12)) << "the sun's coins were only missing until the claim";
    farm().ReloadMain();
    EXPECT_TRUE(hasStar(1e12));
}

// The harvest may begin while a menu is open, because an ad has repaired the tractor. From the second week
// on, another ad follows the harvest, and the season ends only after it.
TEST_F(HarvestManagerTest, ShowsTheFarmAndEndsTheSeasonOnceAfterTheAd) {
    auto& player = farm().Player;
    player.InstallTime = farm().timeService.NowTicks() - 8 * Kiln::ticksPerDay;
    player.OffersShown = {OfferPlacement::afterPlotFivePurchase}; // or this offer opens first
    player.HasAnsweredMessages.Set(true);                         // or the game asks about messages now
    Open(6);
    game.Wait(121);
    auto& harvest = Harvest();
    farm().UI->OpenMenu(Menu::FarmerCareerScreen);
    game.Wait(0.2);
    harvest.StartHarvestEvent();
    harvest.StartHarvestEvent();
    game.Wait(0.1);
    EXPECT_TRUE(farm().Farm->IsSetActive());
    farm().UI->OpenMenu(Menu::rainAdWatchedPopup); // after an ad that paid late
    farm().UI->closeMenus("Accept");
    EXPECT_FALSE(farm().UI->UIToggled.Value());
    EXPECT_FALSE(farm().UI->FirstLevelButtonsVisible.Value());

    Sweep();
    // The last swipe plays its own animation, not just that of a touch.
    EXPECT_EQ(farm().Plots.At(1).Object().FindChild("Ingredient")->Get<Kiln::Animator>()->Current(),
              "HarvestDone");
    EXPECT_FALSE(harvest.Harvesting.Value());
    EXPECT_EQ(harvest.Progress.Value(), 1);
    game.Wait(1.5);
    harvest.ClaimHarvestProfits();
    harvest.ClaimHarvestProfits();
    game.Wait(6);
    EXPECT_EQ(farm().CurrentLocation.HarvestsDone.Value(), 0);
    game.phone.engine.world.FindComponent<TestAd>()->Close();
    game.Wait(3);
    EXPECT_EQ(farm().CurrentLocation.HarvestsDone.Value(), 1);
    EXPECT_FALSE(farm().UI->FirstLevelButtonsVisible.Value());
    game.Wait(8);
    EXPECT_TRUE(farm().UI->FirstLevelButtonsVisible.Value());
}

// The harvest sells the ripe crop without collecting it, because collecting could bring experience.
TEST_F(HarvestManagerTest, BringsThePromisedSeedsForRipeCropAndSiloToo) {
    Open(6);
    farm().Plots.At(6).AddToProduction(1e6); // ripens once, without a farmer
    auto& carrots = farm().Plots.At(1);
    carrots.AddFarmer();
    carrots.AddToProduction(1e6);
    carrots.State->AccumulatedCrop.Set(1e9);
    farm().Player.PurchasedSiloLevel.Set(2);
    farm().Player.AccumulatedTimeInSilo.Set(1e6);
    game.Wait(0.1);
    int collected = 0;
    const auto watch = farm().Plots.CollectSwipes.Subscribe([&](const std::string&) { ++collected; });

    const auto& forecast = game.Get<HarvestForecast>();
    const auto promised = forecast.Seeds();
    Harvest().StartHarvestEvent();
    EXPECT_EQ(farm().Plots.NotCollected.Value(), 0);
    EXPECT_GT(farm().CurrentLocation.Money.Value(), 4e9);
    EXPECT_EQ(forecast.Seeds(), promised);
    EXPECT_EQ(collected, 0);
    game.Get<Prestige>().DoPrestige();
    game.Wait(4);
    EXPECT_NEAR((Seeds() / promised).ToDouble(), 1, 1e-9);
}

// The forecast leaves these hours out, because they bring far more once the farm has grown back.
TEST_F(HarvestManagerTest, WaitingHoursBringMoreSeedsThanPromised) {
    Open(6);
    farm().Plots.At(1).AddFarmer();
    farm().Plots.At(1).AddToProduction(1e6);
    farm().CurrentLocation.EarlySeasonTimer.Set(600);
    farm().CurrentLocation.WaitingHours.Set(24);
    game.Wait(0.1);
    const auto& forecast = game.Get<HarvestForecast>();
    const auto promised = forecast.Seeds();
    EXPECT_LT(promised, 10);
    Harvest().StartHarvestEvent();
    EXPECT_EQ(farm().CurrentLocation.WaitingHours.Value(), 0);
    EXPECT_GT(forecast.Seeds(), 10);
}

// With an ad for the tractor, a harvest would waste them on a farm that has hardly grown back.
TEST_F(HarvestManagerTest, IsNotWorthItWhileHoursWaitForTheTractor) {
    Open(6);
    farm().Plots.At(1).AddFarmer();
    auto& location = farm().CurrentLocation;
    location.GenerationLifeTimeEarnings.Set(1e12);
    const auto isWorthIt = game.Get<HarvestForecast>().IsWorthIt().ToProperty();
    EXPECT_TRUE(isWorthIt.Value());
    location.EarlySeasonTimer.Set(600);
    location.WaitingHours.Set(24);
    EXPECT_FALSE(isWorthIt.Value());
    location.FixHarvestTimer.Set(0);
    EXPECT_TRUE(isWorthIt.Value()) << "the star on \"Harvest\" shows already";
}

TEST_F(HarvestManagerTest, CropGrownSinceTheLastSweepAlsoBringsSeeds) {
    Open(6);
    farm().Plots.At(1).AddFarmer();
    farm().Plots.At(1).AddToProduction(1e6);
    game.Wait(0.1);
    Harvest().StartHarvestEvent();
    Sweep();
    game.Wait(5); // until all seeds are counted
    game.phone.engine.SetPaused(true);
    game.time.Advance(5 * 86400.0);
    game.phone.engine.SetPaused(false);
    game.Wait(3);
    const auto promised = game.Get<HarvestForecast>().Seeds();
    EXPECT_GT(promised, 1);
    EXPECT_EQ(game.phone.engine.world.FindComponent<HarvestSeedBagAnim>()->RollingProfitText.Value(),
              "+" + PlayerNumbers::Amount(promised));
    Harvest().ClaimHarvestProfits();
    game.Wait(6);
    EXPECT_NEAR((Seeds() / promised).ToDouble(), 1, 1e-9);
}

TEST_F(HarvestManagerTest, TheHelpShowsTheCurrentBonusOfSeeds) {
    farm().UI->OpenMenu(Menu::seedHelpMenu);
    game.Wait(0.1);
    const auto& menu = *game.phone.engine.world.Find("seedHelpMenu(Clone)/panel");
    const auto textOf = [&](const char* name) { return menu.FindChild(name)->Get<Kiln::Text>()->GetText(); };
    EXPECT_EQ(textOf("profit"), "");
    farm().CurrentLocation.PrestigePoints.Set(50);
    EXPECT_EQ(textOf("profit"), "All together: 2 times the coins");
    game.Get<PlayerData>().DurableProfitPerSeedMultiplier.Set(1.5F); // by a pet
    EXPECT_EQ(textOf("profit"), "All together: 2.5 times the coins");
    EXPECT_TRUE(textOf("sentence").ends_with("pay 3% more")) << textOf("sentence");
    farm().CurrentLocation.PrestigePoints.Set(0); // spent on the upgrade
    const Booster mightySeeds{BoosterType::seedBoost, 1.01F, BoosterCurrency::currencySeeds};
    farm().CurrentLocation.SeedUpgradeItems.Add(std::make_shared<UpgradeItem>("player_x", 50, mightySeeds));
    EXPECT_TRUE(textOf("sentence").ends_with("pay 4.5% more")) << textOf("sentence");
}

// While the ad runs, the event may end or the player leave it.
TEST_F(HarvestManagerTest, AnAdRepairsTheTractorOfTheFarmThatAskedForIt) {
    Open(6);
    const auto isHarvestedAfterAd = [&](const char* farmAtItsEnd) {
        game.Wait(5);
        Harvest().ViewToStart();
        game.Wait(1);
        farm().ChangeLocation(farmAtItsEnd);
        game.Wait(35);
        game.phone.engine.world.FindComponent<TestAd>()->Close();
        game.Wait(1);
        return Harvest().HarvestEventOnGoing().Value();
    };
    farm().ChangeLocation("2030-02-27|SunnyIsland");
    EXPECT_FALSE(isHarvestedAfterAd(MainArguments::DEFAULT_ID));
    EXPECT_GT(Repair(), 0);
    EXPECT_TRUE(isHarvestedAfterAd(MainArguments::DEFAULT_ID));
    EXPECT_EQ(Repair(), 0);
}

TEST_F(HarvestManagerTest, AnAdForSomethingElseStartsNoHarvest) {
    Open(6);
    game.Wait(5); // until an ad is ready
    auto& trouble = game.Get<LocalAdNetwork>().Trouble;
    trouble = AdTrouble::NoShow;
    Harvest().ViewToStart();
    game.Wait(5);
    trouble = AdTrouble::None;
    game.Get<IRewardedAdLauncher>().RequestReward(AdPlacement::cloud);
    game.Wait(6);
    game.phone.engine.world.FindComponent<TestAd>()->Close();
    game.Wait(1);
    EXPECT_GT(farm().CurrentLocation.RainTimer.Value(), 0);
    EXPECT_FALSE(Harvest().HarvestEventOnGoing().Value());
}

// The forecast assumes that the player buys all seed upgrades again, if they are affordable and pay off.
TEST_F(HarvestManagerTest, ComparesTheProfitWithTheSameUpgrades) {
    Open(6);
    auto& location = farm().CurrentLocation;
    location.PrestigePoints.Set(950); // for 20 times the profit
    location.GenerationLifeTimeEarnings.Set(1e12);
    const auto& forecast = game.Get<HarvestForecast>();
    const auto factor = [&] { return forecast.ProfitFactor().ToDouble(); };
    const auto buy = [&](BigDouble price) {
        const Booster booster{BoosterType::profit, 2, BoosterCurrency::currencySeeds};
        location.SeedUpgradeItems.Add(std::make_shared<UpgradeItem>("player_x", price, booster));
    };
    EXPECT_NEAR(factor(), 46.74 / 20, 1e-3);
    buy(500);
    EXPECT_NEAR(factor(), 36.74 / 20, 1e-3);
    EXPECT_TRUE(forecast.IsWorthIt().ToProperty().Value());
    buy(1e6);
    EXPECT_NEAR(factor(), 46.74 / 20 / 4, 1e-3);
    for (const auto& plot : farm().Plots.UnlockedPlots)
        plot->State->SeedUpgradeProfitMultiplier.Set(1.5);
    EXPECT_NEAR(factor(), 46.74 / 20 / 6, 1e-3);
    EXPECT_FALSE(forecast.IsWorthIt().ToProperty().Value());
}

// The number of stacks doesn't change the advice.
TEST_F(HarvestManagerTest, IsWorthItIfProfitsRiseByAFifth) {
    Open(6);
    auto& carrots = farm().Plots.At(1);
    carrots.AddFarmer();
    auto& location = farm().CurrentLocation;
    location.GenerationLifeTimeEarnings.Set(1e12); // brings 1337 seeds
    const auto isWorthIt = game.Get<HarvestForecast>().IsWorthIt().ToProperty();
    const auto title = game.Get<HarvestForecast>().Title().ToProperty();
    for (const auto& [seeds, expected] : {std::pair(6625, true), std::pair(6645, false)}) {
        location.PrestigePoints.Set(seeds);
        for (const float stacks : {1.0F, 1000.0F}) {
            carrots.State->ProductionAmount.Set(stacks);
            EXPECT_EQ(isWorthIt.Value(), expected) << seeds << " seeds, " << stacks << " carrots";
            EXPECT_EQ(title.Value(), expected ? "Harvest time!" : "Harvest");
        }
    }
}

} // namespace Quorvel::Tillwick
