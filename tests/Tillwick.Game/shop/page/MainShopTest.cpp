#include "Kiln/base/Text.h"
#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Layout.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/controls/ScrollView.h"
#include "Tillwick.Game/boot/CleanLog.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIState.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;

// The shop of the shipped game, on a farm that grows carrots.
class MainShopTest : public testing::Test {
protected:
    MainShopTest() {
        game.Get<PlayerData>().Features->Seeds.Set(true);
        Unlock(1);
    }
    Kiln::SceneObject& Find(const std::string& path) const { return *game.phone.engine.world.Find(path); }
    void Unlock(int position) const {
        auto& plot = game.Get<FarmPlots>().At(position);
        game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(plot, plot.Data->Name);
    }
    void Open() {
        game.Get<UIState>().MenuOpen.Set(Menu::FarmImprovementsFullscreen);
        game.Wait(0.5);
    }
    std::vector<std::string> Rows(const std::string& section) const {
        std::vector<std::string> names;
        for (const auto& row : Find(section + "/rows").Children())
            names.push_back(row->Name().substr(std::string("UpgradeItem_").size()));
        return names;
    }
    int Seeds() const { return farm.PrestigePoints.Value().ToInt(); }
    void Buy(const std::string& row) {
        Find(row + "/buy").Get<Kiln::Button>()->Click();
        game.Wait(0.1);
    }

    const CleanLog log;
    mutable RunningGame game;
    EventState& farm = game.Get<GameService>().CurrentLocation;
};

TEST_F(MainShopTest, SellsTheCheapestUpgradesThatArentOwned) {
    const std::string coins = "CoinUpgrades(Clone)";
    farm.Money.Set(1700);
    Open();
    EXPECT_EQ(Rows(coins).size(), 10U);
    EXPECT_EQ(Rows(coins).front(), "Carrots_1");
    Buy(coins + "/rows/UpgradeItem_Carrots_1");
    EXPECT_TRUE(game.Get<FarmPlots>().At(1).State->Farmer.Value());
    EXPECT_NEAR(farm.Money.Value().ToDouble(), 1500, 1e-6);
    EXPECT_EQ(Rows(coins).size(), 10U);
    EXPECT_EQ(Rows(coins).front(), "Carrots_2");

    Unlock(2);
    game.Wait(0.1);
    const auto rows = Rows(coins);
    EXPECT_EQ(rows.size(), 10U);
    EXPECT_THAT(std::vector(rows.begin(), rows.begin() + 3), ElementsAre("Carrots_2", "Cows_1", "Cows_2"));
}

TEST_F(MainShopTest, HoldingAPriceKeepsBuyingCoinUpgradesOnly) {
    Unlock(2);
    farm.Money.Set(1e40); // more than can be spent here
    farm.PrestigePoints.Set(1e6);
    Open();
    auto& input = game.phone.input;
    const auto bought = [&] { return farm.CashUpgradeItems.Size(); };
    const auto placeOfPrice = [&] {
        const auto& price = *Find("Quick(Clone)/rows/coins/buy").Get<Kiln::Image>();
        return game.phone.screen.PlaceOf(price)->Centre();
    };
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"the finger leaves the price", [&] { input.MoveTo({5, 5}); }},
        {"the finger scrolls the shop", [&] { input.MoveTo(placeOfPrice() + Kiln::Vector2{0, 20}); }},
        {"the shop closes", [&] { game.Get<UIState>().MenuOpen.Set(Menu::None); }}};
    for (const auto& [name, end] : ends) {
        const auto before = bought();
        input.PressAt(placeOfPrice());
        game.Wait(0.4);
        EXPECT_EQ(bought(), before); // the press may still become a tap, which buys on release
        game.Wait(1);
        const auto held = bought();
        EXPECT_GE(held, before + 5);
        end();
        game.Wait(1);
        EXPECT_EQ(bought(), held) << name;
        input.ReleaseAt({5, 5});
        game.Wait(1); // until the list comes to rest
    }
    EXPECT_TRUE(farm.SeedUpgradeItems.Empty());
}

TEST_F(MainShopTest, AsksBeforeSpendingHalfOfTheSeeds) {
    const std::string carrots = "SeedUpgrades(Clone)/rows/UpgradeItem_Carrots_1"; // for 30 seeds
    farm.PrestigePoints.Set(60);
    Open();
    const auto& question = Find("overlays/seedPurchaseConfirmation");
    Buy(carrots);
    EXPECT_TRUE(question.IsActive());
    EXPECT_EQ(question.FindDescendant("income")->Get<Kiln::Text>()->VisibleText(),
              "All beds: 2.93/s › ↑ 4.27/s");
    EXPECT_EQ(Seeds(), 60);
    Find("seedPurchaseConfirmation/panel/close").Get<Kiln::Button>()->Click();
    EXPECT_EQ(Seeds(), 60);

    Buy(carrots);
    Find("seedPurchaseConfirmation/panel/buy").Get<Kiln::Button>()->Click();
    EXPECT_FALSE(question.IsActive());
    EXPECT_EQ(Seeds(), 30);
    EXPECT_EQ(game.Get<UIState>().MenuOpen.Value(), Menu::FarmImprovementsFullscreen);

    farm.PrestigePoints.Set(201);
    Buy("SeedUpgrades(Clone)/rows/UpgradeItem_player_1"); // for 100 seeds
    EXPECT_EQ(Seeds(), 101);
}

// Each seed raises all profits, so spending some may lower the income.
TEST_F(MainShopTest, SeedUpgradesShowTheChangeOfIncome) {
    farm.PrestigePoints.Set(100);
    Open();
    const auto income = [&](const std::string& id) {
        return Find("SeedUpgrades(Clone)/rows/UpgradeItem_" + id + "/income")
            .Get<Kiln::Text>()
            ->VisibleText();
    };
    EXPECT_EQ(income("Carrots_1"), "All beds: 4/s › ↑ 6.4/s");
    EXPECT_EQ(income("player_1"), "All beds: 4/s › ↓ 2/s");
    EXPECT_EQ(income("Carrots_2"), ""); // too expensive for now

    game.Get<UIState>().MenuOpen.Set(Menu::None);
    // Without a farmer, a change of the bed is shown only at the next visit.
    game.Get<FarmPlots>().At(1).State->ProductionAmount.Set(2);
    Open();
    EXPECT_EQ(income("Carrots_1"), "All beds: 8/s › ↑ 12.8/s");
}

TEST_F(MainShopTest, UpgradesThatLowerTheIncomeIgnoreQuickTaps) {
    using Kiln::QuickTaps;
    Open();
    const auto& price = *Find("SeedUpgrades(Clone)/rows/UpgradeItem_player_1/buy").Get<Kiln::Button>();
    for (const auto& [seeds, taken] : {std::pair(1000, QuickTaps::OnNextInTime), // raises the income
                                       {240, QuickTaps::None},
                                       {245, QuickTaps::OnNextInTime}}) { // lowers it by less than 1 %
        farm.PrestigePoints.Set(seeds);
        EXPECT_EQ(price.TakesQuickTaps(), taken) << seeds;
        EXPECT_EQ(price.Get<Kiln::Image>()->GetPicture().name,
                  taken == QuickTaps::None ? "buttons/cream" : "buttons/green");
    }
}

TEST_F(MainShopTest, RecommendsOnlyCheapSeedUpgradesThatRaiseTheIncome) {
    const auto tipFor = [&](int seeds) {
        game.Get<UIState>().MenuOpen.Set(Menu::None);
        farm.PrestigePoints.Set(seeds);
        Open();
        const auto* tip = game.phone.engine.world.Find("Quick(Clone)/rows/seeds/name");
        return tip ? tip->Get<Kiln::Text>()->GetText() : "";
    };
    EXPECT_EQ(tipFor(1499), "");
    EXPECT_EQ(tipFor(1500), "Carrots: more coins"); // for 30 seeds
    Buy("Quick(Clone)/rows/seeds");
    EXPECT_EQ(tipFor(4999), "");
    EXPECT_EQ(tipFor(5000), "A good name"); // for 100 seeds

    // With more carrots, an upgrade for cows gains less: first too little for its price, then next to
    // nothing.
    Buy("Quick(Clone)/rows/seeds");
    Unlock(2);
    EXPECT_EQ(tipFor(3000), "Cows: more coins"); // for 60 seeds
    auto& carrots = game.Get<FarmPlots>().At(1).State->ProductionAmount;
    carrots.Set(25);
    EXPECT_EQ(tipFor(3001), "");
    EXPECT_EQ(tipFor(4000000), "Cows: more coins");
    carrots.Set(49);
    EXPECT_EQ(tipFor(4000001), "");
}

TEST_F(MainShopTest, RowsStayInPlaceAfterTheLastOneIsSold) {
    farm.PrestigePoints.Set(1500); // enough for a single tip
    farm.Money.Set(BigDouble::create(1, 290));
    Open();
    const auto placeOf = [&](const std::string& path) {
        Kiln::RefreshLayout();
        return Find(path).transform.ToWorld({}).y;
    };
    const float gems = placeOf("Quick(Clone)/rows/gemPurchasePack03");
    Buy("Quick(Clone)/rows/seeds");
    EXPECT_EQ(placeOf("Quick(Clone)/rows/gemPurchasePack03"), gems);

    const auto& coins = Find("CoinUpgrades(Clone)");
    float sold = 0;
    while (const auto* price = coins.FindChild("rows")->Children().front()->FindChild("buy")) {
        Kiln::RefreshLayout();
        sold = price->transform.ToWorld({}).y;
        price->Get<Kiln::Button>()->Click();
        game.Wait(0.1);
    }
    const auto& tab = Find("tabs/CoinUpgrades");
    EXPECT_TRUE(tab.IsActive());
    EXPECT_LT(placeOf("Shoeboxes(Clone)"), sold);
    EXPECT_EQ(placeOf("Quick(Clone)/rows/gemPurchasePack03"), gems);
    auto& view = *coins.GetInParents<Kiln::ScrollView>();
    view.SetPosition({0, 0.5F});
    game.Get<UIState>().MenuOpen.Set(Menu::None);
    Open();
    EXPECT_FALSE(coins.IsActive());
    EXPECT_FALSE(tab.IsActive());
    EXPECT_EQ(view.Position().y, 1);
    EXPECT_EQ(Find("Quick(Clone)/rows").Children().size(), 2U);
}

TEST_F(MainShopTest, ARecommendedUpgradeIsTickedOnlyIfItWasBought) {
    farm.PrestigePoints.Set(1500);
    Open();
    Buy("SeedUpgrades(Clone)/rows/UpgradeItem_player_1");
    const auto& tick = Find("Quick(Clone)/rows/Gap(Clone)/check");
    EXPECT_FALSE(tick.IsActive());
    Buy("SeedUpgrades(Clone)/rows/UpgradeItem_Carrots_1");
    EXPECT_TRUE(tick.IsActive());
}

TEST_F(MainShopTest, OpensAtNewUpgradesOrElseAtSomethingFree) {
    game.Get<PlayerData>().Features->ShoeBoxes.Set(true);
    const auto visit = [&](int coins) {
        game.Get<UIState>().MenuOpen.Set(Menu::None);
        farm.Money.Set(coins);
        Open();
        game.Wait(1.5);
    };
    const auto isLit = [&](const std::string& tab) { return Find("tabs/" + tab + "/open").IsActive(); };
    visit(0);
    EXPECT_TRUE(isLit("Shoeboxes"));
    visit(200);
    EXPECT_TRUE(isLit("Quick"));
    game.Get<MainShopData>().ScrollToType("GemItems");
    game.Wait(1.5);
    game.Get<UIState>().MenuOpen.Set(Menu::GachaOdds);
    Open();
    EXPECT_TRUE(isLit("GemItems")); // still the same visit
    visit(200);
    EXPECT_TRUE(isLit("Shoeboxes"));

    game.Get<RewardService>().GiveReward({RewardType::dailyGems, 30}, IncomeType::Iap);
    const auto& badge = Find("tabs/IAPUpgrades/badge");
    EXPECT_TRUE(badge.IsActive());
    visit(200);
    EXPECT_TRUE(isLit("IAPUpgrades"));
    Buy("IAPItemDailyGems(Clone)");
    EXPECT_FALSE(badge.IsActive());
    visit(200);
    EXPECT_TRUE(isLit("Shoeboxes"));
}

TEST_F(MainShopTest, OpensAtTheRequestedSection) {
    auto& shop = game.Get<MainShopData>();
    shop.ScrollToType("SeedUpgrades");
    Open();
    game.Wait(2);
    EXPECT_EQ(shop.ScrollToContent.Value(), nullptr);
    const auto& view = *Find("FarmImprovementsFullscreen(Clone)/panel/content/list").Get<Kiln::ScrollView>();
    const auto placeOf = [&](const Kiln::SceneObject& object) {
        return object.transform.ToWorld({0, object.transform.LocalRect().Max().y, 0}).y;
    };
    EXPECT_NEAR(placeOf(Find("SeedUpgrades(Clone)")), placeOf(view.Object()), 2);

    game.phone.screen.Resize({540, 1260}); // the last sections can't reach the view's top
    shop.ScrollToType("Pets");
    game.Wait(2);
    EXPECT_TRUE(Find("tabs/Pets/open").IsActive());
}

TEST_F(MainShopTest, TheGemSectionHasOnlyPacksNamedByTheStore) {
    game.Wait(1); // until the store has sent its products
    *IAPManager::GemPack(1)->StoreProduct = StoreProduct{.Title = "Sparkles (Farm)"};
    Open();
    EXPECT_EQ(Find("IAPUpgrades(Clone)/rows/brusk.iap1/name").Get<Kiln::Text>()->GetText(), "Sparkles");
    EXPECT_EQ(Find("IAPUpgrades(Clone)/rows").Children().size(), EligibleGemPacks::GemShopBundleIds.size());
}

TEST_F(MainShopTest, AShoeboxForCoinsOpensAtOnceAndTheNextCostsMore) {
    auto& player = game.Get<PlayerData>();
    auto& boxes = player.UnopenedNormalGachaBoxes;
    player.Features->ShoeBoxes.Set(true);
    boxes.Set(0);
    farm.Money.Set(1.5e19);
    int pieces = 0;
    const auto opened = game.Get<GachaService>().UnlockedPieces.Subscribe([&](const auto&) { ++pieces; });
    Open();
    const auto& forCoins = Find("ShoeboxCoinItem(Clone)");
    Buy("ShoeboxCoinItem(Clone)");
    Buy("ShoeboxCoinItem(Clone)"); // too expensive by now
    EXPECT_EQ(pieces, 1);
    EXPECT_EQ(farm.Money.Value().ToString(), "5E+18");
    EXPECT_EQ(player.CoinGachaPrice.Value().ToString(), "3E+19");
    EXPECT_EQ(forCoins.FindDescendant("amount")->Get<Kiln::Text>()->GetText(), "30.0bb");
    EXPECT_EQ(boxes.Value(), 0);

    boxes.Set(2); // must be opened first
    EXPECT_FALSE(forCoins.IsActive());
    Buy("ShoeboxFreeItem(Clone)");
    Buy("ShoeboxFreeItem(Clone)");
    EXPECT_EQ(pieces, 3);
    EXPECT_TRUE(forCoins.IsActive());
}

TEST_F(MainShopTest, ReportsSeenShoeboxesOncePerVisit) {
    auto& player = game.Get<PlayerData>();
    player.Features->ShoeBoxes.Set(true);
    player.UnopenedNormalGachaBoxes.Set(0); // or the shop would open at the shoeboxes
    Open();

    const auto views = [] {
        const auto reports = Kiln::ReadFile(Kiln::ApplicationFacts::Current().dataPath + "/reports.jsonl");
        return std::ranges::count_if(Kiln::Split(reports, '\n'), [](const std::string& line) {
            return line.find(R"("Firebase","call":"Shoebox_Shop_Viewed")") != std::string::npos;
        });
    };
    const auto scrollTo = [&](const char* section) {
        game.Get<MainShopData>().ScrollToType(section);
        game.Wait(1.5);
    };
    EXPECT_EQ(views(), 0);
    scrollTo("Shoeboxes");
    EXPECT_EQ(views(), 1);
    scrollTo("Quick");
    game.Get<UIState>().MenuOpen.Set(Menu::GachaOdds);
    Open();
    scrollTo("Shoeboxes");
    EXPECT_EQ(views(), 1);
    game.Get<UIState>().MenuOpen.Set(Menu::None);
    Open();
    EXPECT_EQ(views(), 2);
}

TEST(MainShopTableTest, AFaultyRowCostsNoOtherSection) {
    const Kiln::LogSink log;
    RunningGame game([] {
        StoreTable("main_shop_content", "Id\tType\tTitle\n"
                                        "typo\tCoinUpgradez\tShop.Content.Title.CoinUpgrades\n"
                                        "gems\tGemItems\tShop.Content.Title.GemItems\n"
                                        "pets\tPets\tShop.Content.Title.Pets\n");
        auto texts = StringCache(Kiln::Settings(Kiln::Settings::DefaultPath())).GetDefault("Config/texts");
        StoreTable("texts", texts.replace(texts.find("Shop.Tab.GemItems"), 8, "Shop.Tip"));
    });
    game.Get<UIState>().MenuOpen.Set(Menu::FarmImprovementsFullscreen);
    game.Wait(0.5);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, "CoinUpgradez"));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "Shop.Tab.GemItems"));
    const auto& world = game.phone.engine.world;
    ASSERT_TRUE(world.Find("Pets(Clone)"));
    world.Find("tabs/GemItems")->Get<Kiln::Button>()->Click();
    EXPECT_EQ(game.Get<MainShopData>().ScrollToContent.Value()->Type, "GemItems");
}

} // namespace Quorvel::Tillwick
