#include "Kiln/canvas/CanvasGroup.h"
#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/ScrollView.h"
#include "Tillwick.Game/boot/CleanLog.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/events/ClaimMenu.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/events/goals/EventGoalItem.h"
#include "Tillwick.Game/events/rewards/EventRewardClaimService.h"
#include "Tillwick.Game/events/shop/EventShopData.h"
#include "Tillwick.Game/events/shop/EventShopInstaller.h"
#include "Tillwick.Game/events/shop/EventShopRunner.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// The whole game on 1 March 2030, while the island is open.
class EventFarmTest : public testing::Test {
protected:
    static constexpr const char* island = "2030-02-27|SunnyIsland"; // until 5 March
    static constexpr const char* valley = "2030-03-06|GoldenAutumn";

    GameService& Farm() const { return game.Get<GameService>(); }
    EventState& StateOf(const char* event) const { return **Farm().Player.EventStates.Find(event); }
    std::shared_ptr<EventRunner> RunnerOf(const char* event) const {
        return game.Get<EventCollectionRunner>().GetEventRunnerWithID(event);
    }
    void Visit(const char* location) {
        Farm().ChangeLocation(location);
        game.Wait(5);
    }
    void Leave(double hours) {
        game.phone.engine.SetPaused(true);
        game.time.Advance(hours * 3600);
        game.phone.engine.SetPaused(false);
        game.Wait(3);
    }
    // Starts from the last save, as after the phone has killed the game.
    void Kill() {
        auto& saves = game.Get<ISaveLoad>();
        saves.SetSuppressPlayerWrites(true);
        game.phone.engine.scenes.Load("Main");
        game.Wait(1);
        saves.SetSuppressPlayerWrites(false);
    }
    void Reach(const char* event, std::size_t goals) const {
        for (std::size_t i = 0; i < goals; ++i)
            StateOf(event).GoalStates.at(i)->CurrentAmount.Set(StateOf(event).GoalStates[i]->TargetAmount);
    }
    double Gems() const { return Farm().Player.Gems.Value().ToDouble(); }
    int Boxes() const { return Farm().Player.UnopenedNormalGachaBoxes.Value(); }

    const CleanLog log;
    RunningGame game;
};

TEST_F(EventFarmTest, AnEventIsAnnouncedOpensAndEnds) {
    struct Phase {
        double hoursLater;
        bool isTeased, isOpen;
        std::int64_t hoursTill, hoursLeft;
    };
    const auto event = RunnerOf(valley);
    const std::int64_t farAway = event->TimeTillEvent.Value();
    EXPECT_GT(farAway, 1'000'000'000);
    const Phase phases[] = {{84, false, false, -1, 0}, // midnight of 5 March is half an hour away
                            {1, true, false, 23, 0},
                            {24, false, true, -1, 143},
                            {143, false, true, -1, 0},
                            {1, false, false, -1, 0}};
    Leave(-0.5);
    for (const auto& phase : phases) {
        Leave(phase.hoursLater);
        EXPECT_EQ(event->ShowTease.Value(), phase.isTeased) << phase.hoursLater;
        EXPECT_EQ(event->CurrentlyAvailable.Value(), phase.isOpen) << phase.hoursLater;
        EXPECT_EQ(event->ShowEvent.Value(), phase.isTeased || phase.isOpen) << phase.hoursLater;
        if (phase.hoursTill >= 0)
            EXPECT_EQ(event->TimeTillEvent.Value() / 3600, phase.hoursTill);
        else
            EXPECT_EQ(event->TimeTillEvent.Value(), farAway);
        EXPECT_EQ(event->TimeLeftInEvent.Value() / 3600, phase.hoursLeft) << phase.hoursLater;
    }
}

TEST_F(EventFarmTest, EventGoalsArePaidOnceOnTheMainFarm) {
    Visit(island);
    EXPECT_EQ(Farm().CurrentLocation.EventEndTime.Value(), Kiln::DateTime(2030, 3, 5).Ticks());
    EXPECT_EQ(Farm().CurrentLocation.GoalStates.size(), 9U);
    RunnerOf(island)->MarkEventParticipated();
    EXPECT_TRUE(RunnerOf(island)->HasCompletedSomeGoals.Value());

    Leave(200); // the event ends meanwhile, and another one is open
    game.Wait(5);
    ASSERT_TRUE(Farm().IsMainLocation());
    EXPECT_EQ(Farm().arguments.ClaimEventRewards, island);
    EXPECT_TRUE(RunnerOf(island)->CanClaim.Value());
    EXPECT_TRUE(RunnerOf(island)->ShowEvent.Value());

    Reach(island, 2);
    game.Get<EventRewardClaimService>().ClaimRewards(StateOf(island));
    EXPECT_EQ(Gems(), 5);
    EXPECT_EQ(Boxes(), 6);
    EXPECT_FALSE(RunnerOf(island)->ShowEvent.Value());
    Kill();
    EXPECT_EQ(Gems(), 5);
    EXPECT_EQ(Boxes(), 6);
    EXPECT_FALSE(Farm().Player.EventStates.Find(island)) << "the event is over and paid";
}

TEST_F(EventFarmTest, ATemporarilyWrongDateLosesNoEventFarm) {
    Visit(island);
    RunnerOf(island)->MarkEventParticipated();
    StateOf(island).Money.Set(777);
    for (const double days : {-10, 365}) {
        Leave(days * 24);
        if (days > 0) game.Wait(5);
        EXPECT_EQ(Farm().IsMainLocation(), days > 0) << "only a later date can end the event";
        Kill();
        Leave(-days * 24);
        Visit(island);
        EXPECT_EQ(Farm().CurrentLocation.Money.Value(), BigDouble(777)) << days;
        EXPECT_TRUE(RunnerOf(island)->CanPlayEvent.Value()) << days;
    }
}

TEST_F(EventFarmTest, BuyingAllGoalsPaysOnlyUnpaidRewards) {
    Reach(island, 3);
    auto& claims = game.Get<EventRewardClaimService>();
    claims.ClaimRewards(StateOf(island));
    claims.ClaimRewards(StateOf(island));
    EXPECT_EQ(Gems(), 10);
    for (int i = 0; i < 2; ++i)
        claims.ClaimRewardsForPurchasedEvent(island);
    EXPECT_EQ(Gems(), 40);
    EXPECT_EQ(Boxes(), 5 + 3);
    EXPECT_EQ(Farm().Player.ResearchTokens.Value(), BigDouble(10));
    EXPECT_EQ(CardData::Of(Farm().Player.CardDatas, "Pineapples")->CardLevels.Value(), CardLevel::Bronze)
        << "the main prize has enough pieces to discover a crop";

    claims.ClaimRewardsForPurchasedEvent("");
    claims.ClaimRewardsForPurchasedEvent("1999-01-01|Gone");
    EXPECT_EQ(Gems(), 40);
    claims.ClaimRewardsForPurchasedEvent("1999-01-01|SunnyIsland"); // isn't in the calendar any more
    EXPECT_EQ(Gems(), 80);

    Kill();
    EXPECT_TRUE(RunnerOf(island)->RewardsClaimed.Value()) << "an event whose farm the player never visited";
}

// The player may buy the goals on two devices, or reach them all while the payment is pending.
TEST_F(EventFarmTest, APaymentForGoalsThatAreAllReachedPaysThemOnceMore) {
    const auto product = std::make_shared<IAPItem>(
        IAPItem{.BundleId = "goals", .Reward = {RewardType::completeEventGoals, 1, island}});
    const auto pay = [&] {
        game.Get<IAPManager>().IAPCompleted.Publish({.Item = product});
        return Gems();
    };
    constexpr int gems = 5 + 5 + 30;
    Reach(island, 9);
    EXPECT_DOUBLE_EQ(pay(), gems * 2) << "the rewards of the reached goals, and the bought ones";
    EXPECT_DOUBLE_EQ(pay(), gems * 3);
    auto& goals = StateOf(island).GoalStates;
    goals.erase(goals.begin() + 6); // as if an update had just added this goal
    EXPECT_DOUBLE_EQ(pay(), gems * 3 + 30);
}

TEST_F(EventFarmTest, TheLandFillsTheWindowAndIsNotRedrawnBehindMenus) {
    for (const auto* event : {island, valley}) {
        Visit(event);
        EXPECT_EQ(Farm().CurrentLocation.ID(), event);
        game.Get<UIState>().MenuOpen.Set(Menu::None);
        for (const Kiln::Vector2 window : {Kiln::Vector2{540, 1260}, {1920, 540}}) {
            game.phone.screen.Resize(window);
            for (const auto corner : {Kiln::Vector2{1, 1}, window - Kiln::Vector2{1, 1}})
                EXPECT_NE(game.phone.screen.Hit(corner), nullptr) << event;
        }
        EXPECT_TRUE(game.IsRedrawn()) << event;
        Farm().UI->OpenAndroidQuitMenu();
        game.Wait(1);
        EXPECT_FALSE(game.IsRedrawn()) << event;
        Farm().UI->closeMenus("test");
        Visit("main");
        Leave(130);
    }
}

TEST_F(EventFarmTest, EachGoalIsCelebratedOnceOneAfterTheOther) {
    Visit(island);
    auto shown = game.Get<UIState>().MenuOpen;
    EXPECT_EQ(shown.Value()->MenuId, MenuId::EventFarmFTUEPopup);
    Reach(island, 3);
    for (int goal = 0; goal < 3; ++goal) {
        shown.Set(Menu::None);
        game.Wait(0.4);
        EXPECT_EQ(shown.Value(), Menu::None);
        game.Wait(0.2);
        EXPECT_EQ(shown.Value()->MenuId, MenuId::EventGoalGompletedOverlay);
    }
    shown.Set(Menu::None);
    Visit("main");
    Visit(island);
    EXPECT_EQ(game.Get<UIState>().MenuOpen.Value(), Menu::None);
}

TEST_F(EventFarmTest, AMainPrizeMayHaveALookOfItsOwn) {
    const std::pair<std::string, std::string> looks[] = {{"SunnyIsland", "Events/Prize"},
                                                         {"Booster", "Events/MainRewards/Booster"}};
    for (const auto& [name, look] : looks) {
        const auto goal = std::make_shared<LocationGoalItem>(
            std::make_shared<LocationGoalData>("", name),
            std::make_shared<LocationGoalState>("", 1500, 20'000, "", false));
        const auto& view = *game.Get<GameInstantiator>()
                                .InstantiateWithObjectContext("Events/GoalStep", goal)
                                .Get<EventGoalItem>();
        EXPECT_EQ(view.MainRewardPath().ToProperty().Value(), look);
        EXPECT_EQ(view.CurrentAmount().ToProperty().Value(), "1.50K");
        EXPECT_EQ(view.TargetAmount().ToProperty().Value(), "20.0K");
    }
}

TEST_F(EventFarmTest, AnEventFarmLeftOpenOverNewYearStillPaysItsRewards) {
    const auto* last = "2030-12-25|GoldenAutumn"; // until 31 December
    Leave(304 * 24);
    Visit(last);
    Reach(last, 2);
    game.time.Advance(3 * 86400.0);
    game.Wait(15);
    EXPECT_TRUE(Farm().IsMainLocation());
    EXPECT_EQ(game.Get<UIState>().MenuOpen.Value()->MenuId, MenuId::EventFarmStatusFullScreen);
    game.Get<EventRewardClaimService>().ClaimRewards(StateOf(last));
    EXPECT_EQ(Gems(), 5);
    EXPECT_EQ(Boxes(), 6);
}

TEST_F(EventFarmTest, NoPopupDelaysTheWayHomeFromAnEventThatEndedMeanwhile) {
    Visit(island);
    game.Get<UIState>().MenuOpen.Set(Menu::None);
    bool hasOpened = false;
    const auto news = game.Get<PopupHost>().Ask({.Name = "news", .Open = [&] { hasOpened = true; }});
    Leave(200);
    EXPECT_FALSE(hasOpened);
    EXPECT_TRUE(Farm().IsMainLocation());
}

TEST_F(EventFarmTest, TheLastGoalBringsThePlayerHome) {
    Visit(island);
    Reach(island, 8);
    game.Wait(0.05);
    EXPECT_FALSE(Farm().ReloadingMain);
    game.Wait(5);
    EXPECT_TRUE(Farm().IsMainLocation());
    EXPECT_TRUE(RunnerOf(island)->CanCollectAllRewards.Value());
    EXPECT_FALSE(RunnerOf(island)->CanBuyFastForwardRewards.Value());
}

TEST_F(EventFarmTest, BoughtGoalsAreShownOnceBeforeTheWayHome) {
    Visit(island);
    auto shown = game.Get<UIState>().MenuOpen;
    shown.Set(std::make_shared<ClaimMenu>(MenuId::EventFarmStatusFullScreen, MenuType::FullScreen,
                                          RunnerOf(island)));
    game.Wait(1);
    game.Get<EventRewardClaimService>().ClaimRewardsForPurchasedEvent(island);
    game.Wait(5);
    EXPECT_FALSE(Farm().IsMainLocation());
    EXPECT_EQ(shown.Value()->MenuId, MenuId::ClaimEventRewardsFullScreen);
    shown.Set(Menu::None);
    game.Wait(10);
    EXPECT_TRUE(Farm().IsMainLocation());
    EXPECT_NE(game.Get<UIState>().MenuOpen.Value()->MenuId, MenuId::EventFarmStatusFullScreen);
}

TEST_F(EventFarmTest, AHarvestThatReachesTheLastGoalLeadsStraightHome) {
    Visit(island);
    Reach(island, 7);
    StateOf(island).GoalStates.at(7)->CurrentAmount.Set(1); // one of two harvests
    Farm().CurrentLocation.GenerationLifeTimeEarnings.Set(1e15);
    const auto seeds = game.Get<Prestige>().SeedsAvailable.Value();
    game.Get<Prestige>().DoPrestige();
    while (Farm().ReloadingMain)
        game.Wait(0.05);
    EXPECT_TRUE(Farm().IsMainLocation());
    EXPECT_EQ(Farm().arguments.ClaimEventRewards, island);
    game.Wait(0.1);
    EXPECT_TRUE(Farm().UI->FirstLevelButtonsVisible.Value()) << "no cart brings seeds here";
    Kill();
    EXPECT_FLOAT_EQ(StateOf(island).PrestigePoints.Value().ToFloat(), seeds.ToFloat());
    EXPECT_TRUE(RunnerOf(island)->CanCollectAllRewards.Value());
}

TEST_F(EventFarmTest, LeavingRightAfterArrivalLeavesNoCloudsOnScreen) {
    Farm().ChangeLocation(island);
    while (Farm().IsMainLocation())
        game.Wait(0.05);
    Visit(MainArguments::DEFAULT_ID);
    EXPECT_TRUE(Farm().IsMainLocation());
    EXPECT_FALSE(game.phone.engine.world.Find("loadingScreenCanvas(Clone)"));
}

TEST_F(EventFarmTest, AHarvestIsFinishedThoughTheEventEndsMeanwhile) {
    Visit(island);
    const auto& plots = Farm().Plots;
    for (int position = 1; position <= 4; ++position) {
        const auto& crop = plots.At(position).Data->Name;
        game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(plots.At(position), crop);
    }
    Farm().CurrentLocation.GenerationLifeTimeEarnings.Set(1e15);
    game.Wait(0.1);
    Farm().HarvestManager->StartHarvestEvent();
    Leave(200);
    ASSERT_FALSE(Farm().IsMainLocation());
    game.Get<Prestige>().DoPrestige();
    game.Wait(10);
    EXPECT_TRUE(Farm().IsMainLocation());
    EXPECT_GT(StateOf(island).PrestigePoints.Value(), 1);
    EXPECT_TRUE(StateOf(island).GoalStates.at(4)->Completed.Value()) << "the harvest counts for this goal";
}

TEST_F(EventFarmTest, WithoutGemsThePlayerIsOfferedSomeAndComesBackToTheShop) {
    Visit(island);
    const auto services = Kiln::Container::Make(game.phone.engine.scenes.SceneContainer());
    services->Install<EventShopInstaller>();
    auto& open = game.Get<UIState>().MenuOpen;
    auto& popup = NotEnoughGemsPopup::Of(Farm());
    const auto fallShort = [&] {
        open.Set(Menu::EventShopMenu);
        services->Get<EventShopRunner>().Buy(*services->Get<EventShopData>().Items.front());
        EXPECT_TRUE(popup.Object().IsActive());
        EXPECT_EQ(open.Value(), Menu::None);
    };
    fallShort();
    popup.Close("BackButton");
    game.Wait(0.1);
    EXPECT_EQ(open.Value(), Menu::EventShopMenu);

    fallShort();
    popup.GoToShop();
    game.Wait(1);
    EXPECT_EQ(open.Value(), Menu::FarmImprovementsFullscreen);
    EXPECT_FALSE(game.phone.engine.world.Find("gemPurchasePack01")) << "its profit doesn't count here";
    open.Set(Menu::None);
    game.Wait(0.3);
    EXPECT_EQ(open.Value(), Menu::EventShopMenu);
    EXPECT_EQ(Gems(), 0);

    fallShort();
    Farm().Player.CloudSyncConflict.Set(true);
    popup.Close("FarmChoice");
    game.Wait(0.5);
    EXPECT_EQ(open.Value(), Menu::SyncPopup) << "the choice of the farm comes first";
}

TEST_F(EventFarmTest, ASoldOutPackKeepsItsPlaceWhileTheShopIsOpen) {
    Farm().Player.Gems.Set(800);
    Visit(island);
    auto& open = game.Get<UIState>().MenuOpen;
    open.Set(Menu::EventShopMenu);
    game.Wait(0.5);
    const auto& boost =
        *game.phone.engine.world.Find("EventShopMenu(Clone)")->FindDescendant("BoostReward(Clone)");
    EXPECT_EQ(boost.Get<Kiln::Text>()->GetText(), "Coins: 1X › 2X");
    const auto& packs =
        *game.phone.engine.world.Find("EventShopMenu(Clone)/panel/content/list/rows/Wide(Clone)/items");
    const auto priceOf = [&](std::size_t pack) {
        const auto& price = *packs.Children().at(pack)->FindChild("buy")->Get<Kiln::Image>();
        return game.phone.screen.PlaceOf(price)->Centre();
    };
    const auto first = priceOf(0);
    for (int taps = 0; taps < 5; ++taps) {
        game.phone.input.PressAt(first);
        game.phone.input.ReleaseAt(first);
        game.Wait(1.2);
    }
    ASSERT_NEAR(Gems(), 680, 1e-6);
    const auto& sold = *packs.Children().front();
    EXPECT_EQ(sold.FindChild("card")->Get<Kiln::CanvasGroup>()->GetOpacity(), 0.5F);
    EXPECT_TRUE(sold.FindChild("check")->IsActive());

    // With all beds open, none is for sale, but they don't count as sold out.
    for (const auto& plot : Farm().Plots)
        if (plot->State->Locked.Value())
            game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(*plot, plot->Data->Name);
    game.Wait(0.1);
    const auto& bed = *game.phone.engine.world.Find("EventShopMenu(Clone)")->FindDescendant("Helper(Clone)");
    EXPECT_TRUE(bed.IsActive());
    EXPECT_FALSE(bed.FindChild("buy")->IsActive());
    EXPECT_FALSE(bed.FindChild("check")->IsActive());

    auto& list = *packs.GetInParents<Kiln::ScrollView>();
    list.SetPosition({0, 0.5F});
    open.Set(Menu::None);
    game.Wait(0.5);
    open.Set(Menu::EventShopMenu);
    game.Wait(0.5);
    EXPECT_FALSE(sold.IsActive());
    EXPECT_LT(list.Position().y, 1) << "the list stays where the player left it";
    list.SetPosition({0, 1});
    EXPECT_EQ(priceOf(1), first);
}

} // namespace Quorvel::Tillwick
