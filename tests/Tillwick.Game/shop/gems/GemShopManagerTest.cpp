#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/boot/CleanLog.h"

#include "Kiln/canvas/Image.h"
#include "Kiln/controls/Button.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/GemMenuItem.h"
#include "Tillwick.Game/shop/page/IAPMenuItem.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// The shipped shop, on the farm of a player with 2000 gems.
class GemShopManagerTest : public testing::Test {
protected:
    GemShopManagerTest() { player.Gems.Set(2000); }
    const GemItem& Item(GemRewardType type) const {
        return *std::ranges::find(shop.Items, type, &GemItem::rewardType);
    }
    int Gems() const { return player.Gems.Value().ToInt(); }
    Kiln::SceneObject& Find(const char* path) const { return *game.phone.engine.world.Find(path); }

    const CleanLog log;
    mutable RunningGame game;
    EventState& farm = game.Get<GameService>().CurrentLocation;
    PlayerData& player = game.Get<PlayerData>();
    GemShopManager& shop = game.Get<GemShopManager>();
};

TEST_F(GemShopManagerTest, ItemsWorkAtOnceAndTurnThingsGoldenOnce) {
    const auto& coins = Item(GemRewardType::profitX3);
    int announced = 0;
    const auto watch = shop.OnGemItemPurchased.Subscribe([&](const GemItem&) { ++announced; });
    EXPECT_EQ(shop.AmountOf(coins).ToProperty().Value(), "3");
    shop.BuyGemItem(coins);
    EXPECT_EQ(player.gemBonusMultiplier.Value(), 3);
    EXPECT_EQ(shop.AmountOf(coins).ToProperty().Value(), "2"); // the next one doubles the profit
    EXPECT_EQ(Gems(), 2000 - coins.Price);
    shop.BuyGemItem(coins);
    EXPECT_EQ(player.gemBonusMultiplier.Value(), 6);
    EXPECT_EQ(player.UnlockedGoldenItemIDs.Items(), std::vector<std::string>{"Tractor"});

    player.Gems.Set(coins.Price - 1);
    shop.BuyGemItem(coins);
    EXPECT_EQ(player.gemBonusMultiplier.Value(), 6);
    EXPECT_EQ(Gems(), coins.Price - 1);
    EXPECT_EQ(announced, 2);
    EXPECT_TRUE(Find("overlays/notEnoughGemsPopUp/panel/pack/brusk.iap1").IsActive());
    player.Gems.Set(coins.Price - 101); // the smallest pack has 100
    shop.BuyGemItem(coins);
    EXPECT_TRUE(game.phone.engine.world.Find("notEnoughGemsPopUp/panel/pack/brusk.iap2"));
}

// The farm has no farmer yet, so the hours wait.
TEST_F(GemShopManagerTest, AWeekSkips168Hours) {
    shop.BuyGemItem(Item(GemRewardType::addToTimeX168h));
    EXPECT_EQ(farm.WaitingHours.Value(), 168);
}

TEST_F(GemShopManagerTest, AQuickSecondTapDoesNotConfirm) {
    game.Get<UIState>().MenuOpen.Set(Menu::FarmImprovementsFullscreen);
    game.Wait(0.5);
    const auto& row = Find("Quick(Clone)/rows").GetInChildren<GemMenuItem>()->Object();
    auto place = game.phone.screen.PlaceOf(*row.FindChild("pay")->Get<Kiln::Image>())->Centre();
    const auto tap = [&] {
        game.phone.input.PressAt(place);
        game.phone.input.ReleaseAt(place);
        game.Wait(0.2);
    };
    tap();
    tap();
    EXPECT_EQ(Gems(), 2000);
    game.Wait(0.3);
    tap();
    EXPECT_LT(Gems(), 2000);

    const auto& pack = Find("Quick(Clone)/rows").GetInChildren<IAPMenuItem>()->Object();
    place = game.phone.screen.PlaceOf(*pack.FindChild("buy")->Get<Kiln::Image>())->Centre();
    const auto& isPaying = game.Get<IAPManager>().PurchaseInProgress;
    tap();
    EXPECT_FALSE(isPaying.Value());
    game.Wait(0.3);
    tap();
    EXPECT_TRUE(isPaying.Value());
}

TEST_F(GemShopManagerTest, AsksBeforeSeedsAreBoughtTooEarly) {
    const auto& seeds = Item(GemRewardType::claimSeedsWithoutReset);
    farm.GenerationLifeTimeEarnings.Set(60); // not enough for one seed
    shop.BuyGemItem(seeds, true);
    EXPECT_EQ(Gems(), 2000);

    farm.GenerationLifeTimeEarnings.Set(BigDouble::create(4, 12));
    const BigDouble harvest = game.Get<Prestige>().SeedsAvailable.Value();
    farm.PrestigePoints.Set(harvest * 2);
    shop.BuyGemItem(seeds);
    EXPECT_EQ(Gems(), 2000);
    Find("seedPurchaseConfirmation/panel/buy").Get<Kiln::Button>()->Click();
    EXPECT_EQ(Gems(), 2000 - seeds.Price);
    EXPECT_EQ(farm.PrestigePoints.Value(), harvest * 3);

    farm.PrestigePoints.Set(harvest);
    shop.BuyGemItem(seeds);
    EXPECT_EQ(farm.PrestigePoints.Value(), harvest * 2);
}

TEST_F(GemShopManagerTest, AnEmptyGoldenBoxCostsNothingAndTurnsNothingGolden) {
    auto& gacha = game.Get<GachaService>();
    for (const auto& crop : gacha.AvailableGoldenPlotWeights())
        gacha.DailyRewardCropsExcludeFromGacha.push_back(crop.value);
    auto box = Item(GemRewardType::goldenGacha);
    box.worldObject = ObType::Bird;
    shop.BuyGemItem(box);
    EXPECT_EQ(Gems(), 2000);
    EXPECT_TRUE(player.UnlockedGoldenItemIDs.Empty());
}

TEST_F(GemShopManagerTest, OffersTheCheapestGoldenItemFirst) {
    const auto* offer = shop.getNewGemOffer(nullptr);
    EXPECT_EQ(offer->worldObject, ObType::Outhouse);
    EXPECT_EQ(shop.getNewGemOffer(offer)->worldObject, ObType::Doghouse);
    for (const char* thing : {"Outhouse", "Doghouse", "Bird", "Tractor", "Sickle"})
        player.UnlockedGoldenItemIDs.Add(thing);
    for (int i = 0; i < 50; ++i) {
        const auto* next = shop.getNewGemOffer(offer);
        EXPECT_NE(next, offer);
        EXPECT_FALSE(next->IsShoeboxGemReward()); // not offered before the ninth plot
        offer = next;
    }
}

} // namespace Quorvel::Tillwick
