#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/offers/bundles/BundleOfferMenu.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/offers/bundles/PlotFiveOffer.h"
#include "Tillwick.Game/offers/bundles/UIOffer.h"
#include "Tillwick.Game/offers/bundles/UIOfferPopup.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/EarlyOfferManager.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

static const std::string stem = "com.quorvel.brusk.bundle";

// The shipped game and its bundles, after the tutorial.
class BundleOffersTest : public testing::Test {
protected:
    std::string OnOffer() const { return player.CurrentOfferBundleID.Value(); }
    bool IsOpen(MenuId id) const { return menu.Value()->MenuId == id; }
    void OpenBeds(int last) {
        for (int bed = 1; bed <= last; ++bed)
            game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(
                farm.Plots.At(bed), farm.Plots.PlotData.getDefaultPlotNameForPosition(bed));
    }

    RunningGame game{SkipTutorial};
    GameService& farm = game.Get<GameService>();
    PlayerData& player = farm.Player;
    OfferManager& offers = game.Get<OfferManager>();
    Kiln::Property<Menu::Handle> menu = game.Get<UIState>().MenuOpen;
};

TEST_F(BundleOffersTest, TheFifthBedsBundleEndsWithItsPopup) {
    offers.CreateOffer({stem + "2", "placement_offer"});
    player.CurrentOfferSeen.Set(true);
    OpenBeds(5);
    game.Wait(5);
    const auto popup = menu.Value();
    ASSERT_TRUE(IsOpen(MenuId::Plot5OfferPopup));
    EXPECT_EQ(OnOffer(), stem + ".ftdplot1");

    menu.Set(Menu::GachaOdds);
    menu.Set(popup);
    EXPECT_EQ(OnOffer(), stem + ".ftdplot1");
    menu.Set(Menu::FarmerCareerLevelUp);
    menu.Set(Menu::None);
    game.Wait(30);
    EXPECT_TRUE(IsOpen(MenuId::None));
    // The earlier offer returns, with the rest of its time.
    EXPECT_EQ(OnOffer(), stem + "2");
    EXPECT_NEAR(player.OfferTimer.Value(), 86400 - 35, 2);
}

// Other popups must not wait for a bundle that doesn't come.
TEST_F(BundleOffersTest, TheFifthBedsOfferIsNotDueWithoutABundle) {
    const auto& isDue = game.Get<PlotFiveOffer>().IsDue;
    OpenBeds(5);
    EXPECT_TRUE(isDue.Value());
    game.Get<GameSettings>().MonetizationDefaultSegmentPayer = "High"; // no bundle is for this segment
    player.PurchasesMade.Set(1);
    EXPECT_FALSE(isDue.Value());
    game.Wait(30);
    EXPECT_FALSE(PopupHost::HadOfferToday(farm));
}

TEST_F(BundleOffersTest, ABundleThatLastsNoTimeIsNotOffered) {
    game.Get<BundleChoice>().Items.Set(stem + "2",
                                       std::make_shared<const OfferData>(OfferData{stem + "2", 0}));
    offers.ForceCreateOffer({stem + "2"});
    EXPECT_EQ(OnOffer(), "none");
}

// It may have been bought on another device.
TEST_F(BundleOffersTest, AnOwnedBundleIsNoLongerOfferedAfterAReload) {
    offers.ForceCreateOffer({stem + "2"});
    ASSERT_EQ(OnOffer(), stem + "2");
    player.OwnedDurableBundleIDs = {stem + "2"};
    farm.ReloadMain();
    game.Wait(5);
    EXPECT_EQ(game.Get<PlayerData>().CurrentOfferBundleID.Value(), "none");
}

TEST_F(BundleOffersTest, BundlesContainNoCropThatComesForFreeWithItsBed) {
    const auto isFree = [&](const std::string& crop) { return farm.Plots.PlotData.isDefaultPlot(crop); };
    for (const auto& card : player.CardDatas) // locked cards are preferred
        if (!isFree(card->IngredientName)) card->CurrentCardLevel.Set(CardLevel::Bronze);
    offers.ForceCreateOffer({stem + ".levelup4"});
    EXPECT_FALSE(isFree(player.CurrentOfferPlotName)) << player.CurrentOfferPlotName;
}

TEST_F(BundleOffersTest, SaleTagsAppearOnlyOnItemsOnSale) {
    const std::string pet = "com.quorvel.brusk.pet";
    for (const auto& [id, onSale] :
         {std::pair(stem + "2", true), {stem + "3", false}, {pet + "1", true}, {pet + "2", false}}) {
        auto item = **IAPManager::Items.Find(id);
        item.OnSale = onSale;
        if (onSale) item.OldPriceId = "com.quorvel.brusk.iap8";
        IAPManager::Items.Set(id, std::make_shared<const IAPItem>(item));
    }
    const auto isTold = [&](const std::string& place, const std::string& tag = "/sale") {
        game.Wait(0.5);
        return game.phone.engine.world.Find(place + tag)->IsActive();
    };
    for (const std::string bundle : {"2", "3"}) {
        offers.ForceCreateOffer({stem + bundle});
        game.Get<BundleOfferMenu>().OpenOfferMenu();
        for (const auto* tag : {"/buy/sale", "/buy/discount", "/old price"})
            EXPECT_EQ(isTold("BundleOfferPopup(Clone)/panel", tag), bundle == "2") << tag;
        menu.Set(Menu::None);
        game.Wait(1);
    }
    menu.Set(Menu::FarmImprovementsFullscreen);
    EXPECT_TRUE(isTold("Pets(Clone)/rows/brusk.pet.pet1"));
    EXPECT_FALSE(isTold("Pets(Clone)/rows/brusk.pet.pet2"));
}

TEST_F(BundleOffersTest, TheIconMarksSunAndCloudBundles) {
    const auto& icon = *game.phone.engine.world.Find("offers/bundle")->Get<UIOffer>();
    const auto isSun = icon.SunOfferOn().ToProperty(), isCloud = icon.CloudOfferOn().ToProperty();
    for (const std::string bundle : {"ftd1", "2", "3"}) {
        offers.ForceCreateOffer({stem + bundle});
        EXPECT_EQ(isSun.Value(), bundle == "ftd1") << bundle;
        EXPECT_EQ(isCloud.Value(), bundle == "2") << bundle;
    }
    offers.ForceCreateOffer({stem + "2"});
    player.OfferTimer.Set(0);
    EXPECT_FALSE(isCloud.Value());
}

TEST_F(BundleOffersTest, DailyGemsAreShownWhereverABundleHasThem) {
    game.Get<GameSettings>().GemSubscriptionDailyAmount = 100;
    auto item = **IAPManager::Items.Find(stem + "2");
    item.ExtraRewards = {Reward::parseReward("dailyGemsX30")};
    IAPManager::Items.Set(stem + "2", std::make_shared<const IAPItem>(item));
    for (const auto& [bundle, sum] : {std::pair("2", "3000 gems"), {".ftdplot1", "3000 gems"}, {"3", ""}}) {
        offers.ForceCreateOffer({stem + bundle});
        game.Get<BundleOfferMenu>().OpenOfferMenu();
        game.Wait(0.5);
        const auto& popup = *game.phone.engine.world.FindComponent<UIOfferPopup>();
        EXPECT_EQ(popup.DirectGemRewardText.Value(), sum) << bundle;
        menu.Set(Menu::None);
        game.Wait(1);
    }
}

TEST_F(BundleOffersTest, EachOfferOpensByItselfOnceAfterTheTutorial) {
    const auto opens = [&](const std::string& bundle) {
        player.LastOfferOpened = 0; // not today
        player.OfferTimer.Set(0);
        offers.CreateOffer({stem + bundle, "recurring_offer"});
        game.Wait(3);
        return IsOpen(MenuId::BundleOfferPopup);
    };
    farm.UI->TutorialDone.Set(false);
    EXPECT_FALSE(opens("2"));
    farm.UI->TutorialDone.Set(true);
    game.Wait(3);
    EXPECT_TRUE(IsOpen(MenuId::BundleOfferPopup));
    menu.Set(Menu::None);
    player.SessionNumber.Set(player.SessionNumber.Value() + 1);
    game.Wait(20);
    EXPECT_TRUE(IsOpen(MenuId::None));
    EXPECT_TRUE(opens(".levelup4"));
}

TEST_F(BundleOffersTest, ABundleEndsWhenItIsBoughtAndClosesNothingElse) {
    offers.CreateOffer({stem + ".levelup4", "recurring_offer"});
    const auto crop = player.CurrentOfferPlotName;
    ASSERT_FALSE(crop.empty());
    menu.Set(Menu::Settings);
    const auto deliver = [&](const std::string& boughtFor) {
        auto item = **IAPManager::Items.Find(stem + ".levelup4");
        item.Reward.PlotName = boughtFor;
        game.Get<IAPManager>().IAPCompleted.Publish({.Item = std::make_shared<const IAPItem>(item),
                                                     .TransactionId = "T1",
                                                     .IsValidated = true,
                                                     .IsReported = true,
                                                     .CouponGrant = CouponGrant(),
                                                     .NoAds = NoAdsPackage()});
    };
    deliver("Honeybees");
    EXPECT_EQ(OnOffer(), stem + ".levelup4");
    deliver(crop);
    EXPECT_EQ(OnOffer(), "none");
    EXPECT_TRUE(IsOpen(MenuId::Settings));
    // Each payment is counted once.
    EXPECT_EQ(player.PurchasesMade.Value(), 1);
    EXPECT_EQ(player.TotalSpent, 699);
    // The reports of bundles, coupons and No Ads leave out a sale that an earlier farm has reported.
    EXPECT_THAT(Kiln::ReadFile(Kiln::ApplicationFacts::Current().dataPath + "/reports.jsonl"),
                testing::Not(testing::HasSubstr("Purchased")));
}

TEST_F(BundleOffersTest, ACouponCountsWhereverItsPackIsOffered) {
    const std::string pack = "com.quorvel.brusk.iap1";
    game.Get<GameSettings>().EarlyOfferBundleId = pack;
    game.Get<BundleChoice>().Items.Set(pack, std::make_shared<const OfferData>(OfferData{pack, 3600}));
    offers.ForceCreateOffer({pack});

    std::vector<std::int64_t> sold;
    auto& store = game.Get<IAPManager>();
    const auto watch = store.IAPStarted.Subscribe([&](const IAPStart& sale) {
        sold.push_back(CouponGrant::MainRewardGems(*sale.Item, sale.Terms.Coupon));
    });
    const auto& world = game.phone.engine.world;
    const auto buyFrom = [&](const Menu::Handle& popup, auto buy) {
        menu.Set(popup);
        game.Wait(0.5);
        const auto now = farm.timeService.NowUTC();
        const auto coupon =
            std::make_shared<CouponProgress>("coupon", now, now + Kiln::TimeSpan::FromDays(1));
        coupon->OfferId = "more";
        coupon->BonusPercent = 25;
        coupon->Claim();
        game.Get<CampaignProgressStore>().Upsert(coupon);
        buy();
        store.CurrentlyActiveIAP.Set(nullptr);
    };
    buyFrom(Menu::BundleOfferPopup, [&] { world.FindComponent<UIOfferPopup>()->Buy(); });
    buyFrom(Menu::EarlyOfferPopup, [&] { world.FindComponent<EarlyOfferManager>()->BuyOffer(); });
    EXPECT_THAT(sold, testing::ElementsAre(125, 125));
}

TEST_F(BundleOffersTest, EachBundleComesOnceAndThenSuitableOnesRecur) {
    auto& bundles = game.Get<BundleChoice>();
    EXPECT_EQ(bundles.GiveBundleIDAfterSun().BundleId, stem + "ftd1");
    EXPECT_EQ(bundles.GiveBundleIDAfterSun().BundleId, "");
    player.MostPlotsUnlocked.Set(9);
    EXPECT_EQ(bundles.GiveBundleIDForOffer().BundleId, stem + "2");
    EXPECT_EQ(bundles.GiveBundleIDForOffer().BundleId, stem + "3");

    player.OwnedDurableBundleIDs = {stem + "2"};
    const auto seen = [&] {
        std::set<std::string> ids;
        for (int i = 0; i < 100; ++i)
            ids.insert(bundles.GiveRecurringBundle().BundleId);
        std::erase_if(ids, [](const std::string& id) { return !id.starts_with(stem + ".levelup"); });
        return ids;
    };
    EXPECT_THAT(seen(), testing::ElementsAre(stem + ".levelup3", stem + ".levelup4"));
    player.CardDatas[0]->CurrentCardLevel.Set(CardLevel::Platinum);
    EXPECT_THAT(seen(), testing::ElementsAre(stem + ".levelup1", stem + ".levelup2"));
}

TEST_F(BundleOffersTest, OnlyALowerPriceIsADiscount) {
    EXPECT_EQ(UIOfferPopup::DiscountPercentage(4.99, 9.99), 51);
    EXPECT_EQ(UIOfferPopup::DiscountPercentage(0.7, 1), 30);
    EXPECT_EQ(UIOfferPopup::DiscountPercentage(1.05, 1), 0);
    EXPECT_EQ(UIOfferPopup::DiscountPercentage(1, 0), 0);
}

} // namespace Quorvel::Tillwick
