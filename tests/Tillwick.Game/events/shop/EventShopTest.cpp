/*
 * Tests the shop of an event farm: paying, stock, offers with a time limit, beds for sale and the
 * sparks after a purchase. The fixture ships small item tables, restarts the farm at an event and
 * installs the shop in a container made from the scene's. Item() then gets the runner for a table
 * row, and its Buy() changes the gems, multipliers and plots that belong to the farm. Time moves
 * only when a test calls Play, Leave or Frame, so the limits in the tables can be approached to
 * within seconds.
 */
#include "Tillwick.Game/events/EventMultipliers.h"
#include "Tillwick.Game/events/shop/EventOfferRunner.h"
#include "Tillwick.Game/events/shop/EventShopData.h"
#include "Tillwick.Game/events/shop/EventShopInstaller.h"
#include "Tillwick.Game/events/shop/EventShopItemBoughtContext.h"
#include "Tillwick.Game/events/shop/EventShopRunner.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

// The first visit to an event's farm, with 100 gems.
class EventShopTest : public FarmTest {
protected:
    // The tables must be shipped before Restart, and the shop's container can only be made
    // afterwards, from the scene that Restart has loaded.
    EventShopTest() {
        tables.Ship("event_shop_items",
                    "Id\tType\tKey\tStart\tEnd\tGems\tStock\tRewards\n"
                    "tonic\tBoost\tA\t0\t-1\t40\t2\tmultiplyEventProfitsX0.5,addToGemsX5\n"
                    "gone\tBoost\tA\t0\t-1\t1\t0\taddToGemsX5\n"
                    "bed\tHelper\tA\t0\t-1\t1\t-1\topenPlotsNextX1\n"
                    "start\tPack\tA\t0\t-1\t1\t-1\topenPlotsFromStartX1,multiplyEventProfitsX1\n"
                    "first\tPack\tA\t0\t7200\t1\t9\taddToGemsX1\n"
                    "later2\tPack\tA\t3600\t10800\t1\t9\taddToGemsX1\n"
                    "later1\tPack\tA\t3600\t10800\t1\t9\taddToGemsX1");
        tables.Ship("event_shop_content", "Id\tType\tKey\tStart\tEnd\tItems");
        farm.Restart("2030-02-20|Island");
        services = Kiln::Container::Make(farm.engine.scenes.SceneContainer());
        services->Install<EventShopInstaller>();
        Player().Gems.Set(100);
    }

    // The id must be in the item table, because the result of find is dereferenced at once.
    EventShopItemRunner& Item(const std::string& id) const {
        const auto& items = services->Get<EventShopData>().Items;
        return *services->Get<EventShopItemRunner::Factory>().Create(
            *std::ranges::find(items, id, &EventShopItemData::ID));
    }
    double Gems() const { return Player().Gems.Value().ToDouble(); }

    std::shared_ptr<Kiln::Container> services;
};

TEST_F(EventShopTest, PurchasesWorkAtOnceUntilTheItemIsSoldOut) {
    auto& tonic = Item("tonic");
    int timesGone = 0;
    const auto watching = tonic.BecomesUnAvailable().Subscribe([&](bool) { ++timesGone; });
    const auto& better = farm.Get<EventMultipliers>().EventProfitMultiplier;
    // Each tonic costs 40 gems and gives back 5, so 100 becomes 65 and then 30. Its profit reward
    // of 0.5 takes the multiplier from 1 to 1.5 and then 2.
    tonic.Buy();
    EXPECT_EQ(Gems(), 65);
    EXPECT_EQ(better.Value(), 1.5);
    EXPECT_EQ(timesGone, 0);
    tonic.Buy();
    // The stock is 2, so this third call must neither cost gems nor add to the multiplier, nor
    // report the item as gone again.
    tonic.Buy();
    EXPECT_EQ(Gems(), 30);
    EXPECT_EQ(better.Value(), 2);
    EXPECT_FALSE(tonic.IsAvailable.Value());
    EXPECT_EQ(timesGone, 1);
    // A sold out item stays visible for a while: still there after 0.9 seconds, gone after 1.1.
    farm.Play(0.9);
    EXPECT_TRUE(tonic.IsVisible.Value());
    farm.Play(0.2);
    EXPECT_FALSE(tonic.IsVisible.Value());
    EXPECT_FALSE(Item("gone").IsAvailable.Value());

    farm.Restart("2030-02-20|Island");
    // These checks ask the farm, since services was made from the scene before the restart.
    EXPECT_EQ(Gems(), 30);
    EXPECT_EQ(farm.Get<EventMultipliers>().EventProfitMultiplier.Value(), 2);
}

TEST_F(EventShopTest, NobodyPaysForBedsThatAreOpen) {
    const auto isSold = [this](const char* id) { return Item(id).IsAvailable.Value(); };
    EXPECT_FALSE(isSold("bed")); // the first one is free
    // The pack opens the first bed, so it is on sale while that bed is closed and worthless once
    // it is open.
    EXPECT_TRUE(isSold("start"));
    farm.Open(1);
    EXPECT_TRUE(isSold("bed"));
    EXPECT_FALSE(isSold("start"));
    Item("bed").Buy();
    EXPECT_EQ(Game().Plots.UnlockedPlots.Size(), 2U);
    EXPECT_FALSE(isSold("bed"));
}

// The HUD checks the shop's offers before the farm has created its beds.
TEST_F(EventShopTest, BedsAreSoldThoughTheFarmHasNoneYet) {
    // The new FarmPlots in this inner container has no beds and takes the place of the scene's for
    // the runner made below.
    const auto early = Kiln::Container::Make(services);
    early->BindInstance(early->Create<FarmPlots>());
    EXPECT_TRUE(early->Create<EventShopItemRunner>(Item("start").ItemData)->IsAvailable.Value());
}

TEST_F(EventShopTest, TheLatestOfferIsPromoted) {
    const auto& offer = services->Get<EventOfferRunner>().PromotedRunner;
    // The promoted runner is null when there is no offer to show.
    const auto promoted = [&] { return offer.Value() ? offer.Value()->ItemData.ID : "none"; };
    EXPECT_EQ(promoted(), "first");
    // The later offers start at 3600 seconds. 3590 falls just short of that, and 12 more seconds
    // pass it.
    farm.Leave(3590);
    EXPECT_EQ(promoted(), "first");
    farm.Play(12);
    EXPECT_EQ(promoted(), "later2");
    // An offer loses its promotion with the first purchase, though 8 of its 9 are left. Next comes
    // the other one with the same start, then the older one.
    Item("later2").Buy();
    EXPECT_EQ(promoted(), "later1");
    Item("later1").Buy();
    EXPECT_EQ(promoted(), "first");
    // About 7200 seconds have now passed, which ends "first". The later offers run until 10800 but
    // have been bought, so none is left.
    farm.Leave(3600);
    farm.Play(1);
    EXPECT_EQ(promoted(), "none");
}

TEST_F(EventShopTest, NoOfferOutlastsItsEvent) {
    const auto& event = *Game().CurrentLocation.Config;
    // A sale of a billion seconds, over 31 years, is far longer than the event, so the time left
    // has to be cut to the event's end.
    const SaleTime sale(Game().CurrentLocation, Game().timeService, 0, 1'000'000'000);
    const auto left = event.EndDate() - Game().timeService.NowUTC();
    EXPECT_EQ(sale.TimeLeftSeconds.Value(), left.Ticks() / Kiln::ticksPerSecond);
}

TEST_F(EventShopTest, SharedSectionsSellTheItemsOfEachEvent) {
    tables.Ship("event_shop_content", "Id\tType\tKey\tStart\tEnd\tItems\nall\tGrid\tA\t0\t-1\ttonic");
    // The valley has its own tonic, while the island uses the shared table. The shared section
    // must lead to the right one in each case.
    tables.Ship("events/valley/event_shop_items", "Id\tType\tKey\tStart\tEnd\tGems\tStock\tRewards\n"
                                                  "tonic\tBoost\tA\t0\t-1\t99\t2\taddToGemsX5");
    for (const char* event : {"island", "valley"}) {
        const EventShopData shop(event);
        EXPECT_EQ(shop.Content.at(0)->Items.at(0), shop.Items.at(0)) << event;
    }
}

TEST_F(EventShopTest, SparksComeInBatches) {
    services->BindInstance(Item("tonic"));
    auto& object = farm.engine.world.Make("item");
    // The object gets its container before the component is added, so that the component can find
    // the bound tonic runner.
    object.Inject(services);
    auto& bought = object.AddComponent<EventShopItemBoughtContext>();
    bought.AmountMultiplier = 1; // 0.5 and 5 add up to 5.5, rounded to 6
    bought.BatchSize = 2;
    // The first list collects what arrives during the purchase itself, and one more is added
    // before each frame.
    std::vector<std::vector<int>> frames(1);
    bought.Add(bought.ItemPurchasedAmountMinMaxBatched().Subscribe(
        [&](int sparks) { frames.back().push_back(sparks); }));
    Item("tonic").Buy();
    for (int i = 0; i < 4; ++i) {
        frames.emplace_back();
        farm.Frame();
    }
    // The 6 sparks come as 2 with the purchase and 2 in each of the next two frames. A single 0
    // ends the series, and then nothing more comes.
    EXPECT_THAT(frames, testing::ElementsAre(std::vector{2}, std::vector{2}, std::vector{2}, std::vector{0},
                                             std::vector<int>{}));
}

} // namespace Quorvel::Tillwick
