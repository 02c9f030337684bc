#include "Tillwick.Game/ads/bird/BirdAdManager.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/TimeAway.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/silo/SiloManager.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/farm/upgrades/CashUpgrades.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgrades.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(ResearchTest, EachKindHasItsOwnEffect) {
    RunningGame game([] {
        SkipTutorial();
        StoreTable("birdAdRewards", "Reward\nmultiplyCoinsX2\n"); // as many coins as the player has
    });
    const auto& farm = game.Get<GameService>();
    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(farm.Plots.At(1), "Carrots");
    auto& carrots = farm.Plots.At(1);
    carrots.AddFarmer();
    farm.CurrentLocation.Money.Set(1e9);
    farm.CurrentLocation.GenerationLifeTimeEarnings.Set(1e15);
    auto& player = farm.Player;
    player.PurchasedSiloLevel.Set(2);
    player.AccumulatedTimeInSilo.Set(600);

    const auto priceOfLast = [&](const UpgradeCatalog& upgrades) {
        return BuyableUpgradeItem(upgrades.levels.back(), farm, game.Get<TechTreeMultipliers>())
            .Price.Value();
    };
    const auto cropOfRound = [&] {
        carrots.State->AccumulatedCrop.Set(0);
        carrots.StartFarming();
        game.Wait(4); // a round takes three seconds
        return carrots.State->AccumulatedCrop.Value();
    };
    const auto bonusOfSun = [&] {
        carrots.State->AccumulatedCrop.Set(1000);
        const auto withoutSun = carrots.accumulatedProfit.Value();
        player.SunTimer.Set(20);
        const auto inSun = carrots.accumulatedProfit.Value();
        player.SunTimer.Set(0);
        return inSun / withoutSun;
    };
    const auto secondsOfBird = [&] {
        player.BirdLevel.Set(0);
        player.BirdTimestamp.Set(0);
        game.Get<Bird>().BirdAdFinished();
        return game.Get<Bird>().BirdSecondsLeft.Value();
    };
    const auto coinsOfBird = [&] {
        player.BirdLevel.Set(1);
        return game.Get<BirdAdManager>().BroughtRewards().front().Amount;
    };
    const std::pair<const char*, std::function<BigDouble()>> effects[] = {
        {"carrots", [&] { return carrots.CycleProfit.Value(); }},
        {"haggling", [&] { return priceOfLast(game.Get<CashUpgrades>()); }},
        {"seedswap", [&] { return priceOfLast(game.Get<SeedUpgrades>()); }},
        {"presence", cropOfRound},
        {"nightshift", [&] { return game.Get<TimeAway>().calculateGoldGainedWhileAway(3600); }},
        {"sunshine", bonusOfSun},
        {"silo", [&] { return game.Get<SiloManager>().AccumulatedMoney.Value(); }},
        {"harvest", [&] { return game.Get<Prestige>().SeedsAvailable.Value(); }},
        {"birdsong", secondsOfBird},
        {"birdcoins", coinsOfBird},
    };
    for (const auto& [id, effect] : effects) {
        auto& node = **player.TechTreeNodeProgress.Find(id);
        const auto before = effect();
        node.Level.Set(1);
        const auto factor = 1 + node.Config->Modifier.Value.ToDouble();
        EXPECT_NEAR((effect() / before).ToDouble(), factor, 1e-3) << id;
    }
}

} // namespace Quorvel::Tillwick
