#include "Tillwick.Game/ui/menus/PopupHost.h"

#include "Kiln/canvas/Image.h"
#include "Kiln/controls/Button.h"
#include "Kiln/controls/Toggle.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/MenuButtons.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// The shipped game, with popups that only record their name.
class PopupHostTest : public testing::Test {
protected:
    PopupRequest Popup(const std::string& name, PopupUrgency urgency = PopupUrgency::News) {
        return {.Name = name, .Urgency = urgency, .Open = [this, name] {
                    opened += name + " ";
                    menu.Set(Menu::InterstitialAd);
                }};
    }
    // Returns the popups that open within this time, if each is closed at once.
    std::string OpensIn(double seconds) {
        opened.clear();
        for (int frame = 0; frame < seconds * 60; ++frame) {
            game.Wait(1.0 / 60);
            if (menu.Value() == Menu::InterstitialAd) menu.Set(Menu::None);
        }
        return opened;
    }
    Kiln::SceneObject& Find(const std::string& path) const { return *game.phone.engine.world.Find(path); }

    RunningGame game;
    PopupHost& popups = game.Get<PopupHost>();
    GameService& farm = game.Get<GameService>();
    Kiln::Property<Menu::Handle> menu = game.Get<UIState>().MenuOpen;
    std::string opened;
};

TEST_F(PopupHostTest, PopupsOpenOnceAndTheMostUrgentFirst) {
    Kiln::Property<bool> isDue{false};
    auto late = Popup("late", PopupUrgency::Choice);
    late.IsDue = isDue;
    auto quiet = Popup("quiet", PopupUrgency::Question);
    quiet.QuietSeconds = 1;
    const Kiln::Subscription asked[] = {popups.Ask(quiet), popups.Ask(Popup("first")),
                                        popups.Ask(Popup("second")), popups.Ask(late),
                                        popups.Ask(Popup("greeting", PopupUrgency::Greeting))};
    popups.Ask(Popup("withdrawn")).End();
    EXPECT_EQ(popups.NextName(), "greeting");
    EXPECT_EQ(OpensIn(0.9), "greeting first second ");
    isDue.Set(true);
    EXPECT_EQ(OpensIn(0.9), "late ");
    EXPECT_EQ(OpensIn(0.2), "quiet ");
    EXPECT_EQ(popups.NextName(), "");
    isDue.Set(false);
    isDue.Set(true);
    EXPECT_EQ(OpensIn(2), "");
}

TEST_F(PopupHostTest, NothingOpensWhileThePlayerIsBusy) {
    auto& ui = *farm.UI;
    auto& planting = *Find("toggles/Plant").Get<Kiln::Toggle>();
    const struct {
        const char* name;
        std::function<void()> begin, end;
    } busy[] = {
        {"a menu", [&] { menu.Set(Menu::Settings); }, [&] { menu.Set(Menu::None); }},
        {"a popup over all", [&] { ui.ShowAdNotAvailable(); }, [&] { ui.CloseAdNotAvailable(); }},
        {"planting", [&] { planting.SetIsOn(true); }, [&] { planting.SetIsOn(false); }},
        {"the sun", [&] { farm.Player.SunTimer.Set(20); }, [&] { farm.Player.SunTimer.Set(0); }},
        {"the tutorial's hand", [&] { ui.TutorialPoints.Set(true); }, [&] { ui.TutorialPoints.Set(false); }},
        {"a swipe", [&] { game.phone.input.PressAt({1, 1}); }, [&] { game.phone.input.ReleaseAt({1, 1}); }},
        {"a payment", [&] { game.Get<IAPManager>().BuyIAP(*IAPManager::GemPack(1), "store"); },
         [&] { Find("TestPurchase/panel/close").Get<Kiln::Button>()->Click(); }},
    };
    for (const auto& [name, begin, end] : busy) {
        begin();
        const auto asked = popups.Ask(Popup("news"));
        EXPECT_EQ(OpensIn(1), "") << name;
        end();
        EXPECT_EQ(OpensIn(1), "news ") << name;
    }

    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(farm.Plots.At(1), "Carrots");
    farm.HarvestManager->StartHarvestEvent();
    const auto asked = popups.Ask(Popup("news"));
    EXPECT_EQ(OpensIn(1), "") << "a harvest";
}

TEST_F(PopupHostTest, NoOtherPopupFollowsOneThatCoveredTheTutorialsHand) {
    farm.Player.PlayerGoalStep.Set(static_cast<int>(TutorialStep::cloud));
    farm.Player.Level.Set(4);
    farm.Player.Features->Cloud.Set(true);
    game.Wait(10);
    auto& ui = *farm.UI;
    ASSERT_TRUE(ui.TutorialPoints.Value());
    const std::pair<std::function<void()>, std::function<void()>> covers[] = {
        {[&] { menu.Set(Menu::Settings); },
         [&] { Find("Settings(Clone)").Get<MenuCloserButton>()->CloseMenus(); }},
        {[&] { ui.ShowAdNotAvailable(); }, [&] { ui.CloseAdNotAvailable(); }}};
    const auto asked = popups.Ask(Popup("news"));
    for (const auto& [open, close] : covers) {
        open();
        game.Wait(1);
        close();
        EXPECT_EQ(OpensIn(1), "");
    }
    ui.ShowAdNotAvailable();
    ui.CloudEventShown.Set(true);
    game.Wait(1);
    ui.CloseAdNotAvailable();
    EXPECT_EQ(OpensIn(1), "news ") << "the hand is gone";
}

// Otherwise they would wait until the player has followed the tutorial's hand.
TEST_F(PopupHostTest, ThanksOpenAsSoonAsPlantingOrTheSunEnds) {
    auto& planting = *Find("toggles/Plant").Get<Kiln::Toggle>();
    farm.UI->TutorialPoints.Set(true);
    Kiln::Subscription thanks;
    const auto plant = [&] {
        planting.SetIsOn(true);
        thanks = popups.OpenExpected(Popup("thanks"));
        EXPECT_EQ(OpensIn(1), "");
    };
    plant();
    planting.SetIsOn(false);
    EXPECT_EQ(OpensIn(0.1), "thanks ");

    // The reward of an ad may come late, and end the planting.
    plant();
    farm.Player.SunTimer.Set(20);
    EXPECT_FALSE(planting.IsOn());
    EXPECT_EQ(OpensIn(1), "") << "the sun has begun";
    farm.Player.SunTimer.Set(0);
    EXPECT_EQ(OpensIn(0.1), "thanks ");
    plant();
    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(farm.Plots.At(1), "Carrots");
    farm.HarvestManager->StartHarvestEvent();
    EXPECT_FALSE(planting.IsOn());
    EXPECT_EQ(OpensIn(1), "") << "the harvest has begun";
}

TEST_F(PopupHostTest, ThanksAfterPlantingOpenOverAPageAndBeforeNews) {
    auto& planting = *Find("toggles/Plant").Get<Kiln::Toggle>();
    planting.SetIsOn(true);
    auto thanks = popups.OpenExpected({.Name = "rain", .Menu = Menu::rainAdWatchedPopup});
    const auto news = popups.Ask(Popup("news"));
    farm.UI->closeMenus("Level"); // as the button of a page does
    farm.UI->OpenMenu(Menu::FarmerCareerScreen);
    game.Wait(0.1);
    EXPECT_EQ(menu.Value(), Menu::rainAdWatchedPopup);

    planting.SetIsOn(true);
    thanks = popups.OpenExpected(Popup("thanks"));
    planting.SetIsOn(false);
    game.phone.engine.RunFrame(0.25); // a slow one
    EXPECT_EQ(opened, "thanks ");
    EXPECT_EQ(OpensIn(0.5), "news ");
}

// A popup may cover the farm while the player is tapping there.
TEST_F(PopupHostTest, TapsMeantForTheFarmChooseNothing) {
    // Opens a popup and taps its button after this pause. Returns whether that has closed it.
    const auto closesAfter = [&](double pause, PopupUrgency urgency) {
        const auto asked = popups.Ask({.Name = "tapped", .Urgency = urgency, .Menu = Menu::Settings});
        while (menu.Value() == Menu::None)
            game.Wait(1.0 / 60);
        game.Wait(pause);
        const auto& button = *Find("Settings(Clone)/panel/bar/back").Get<Kiln::Image>();
        const auto place = game.phone.screen.PlaceOf(button)->Centre();
        game.phone.input.PressAt(place);
        game.Wait(0.05);
        game.phone.input.ReleaseAt(place);
        game.Wait(0.1);
        const bool isClosed = menu.Value() == Menu::None;
        menu.Set(Menu::None);
        game.Wait(2);
        return isClosed;
    };
    EXPECT_FALSE(closesAfter(0.3, PopupUrgency::News));
    EXPECT_TRUE(closesAfter(0.6, PopupUrgency::News));
    EXPECT_FALSE(closesAfter(0.6, PopupUrgency::Choice));
    EXPECT_TRUE(closesAfter(1, PopupUrgency::Choice));
}

TEST_F(PopupHostTest, ThanksWaitUntilTheShoeboxIsClosed) {
    auto& isOpening = game.Get<GachaService>().IsGachaSequenceInProgress;
    isOpening.Set(true);
    const auto thanks = popups.OpenExpected(Popup("thanks"));
    EXPECT_EQ(OpensIn(1), "");
    isOpening.Set(false);
    EXPECT_EQ(OpensIn(0.1), "thanks ");
}

TEST_F(PopupHostTest, OnlyOnePopupGreetsAReturningPlayer) {
    farm.Player.SessionNumber.Set(farm.Player.SessionNumber.Value() + 1);
    const Kiln::Subscription asked[] = {popups.Ask(Popup("greeting", PopupUrgency::Greeting)),
                                        popups.Ask(Popup("news")), popups.Ask(Popup("more"))};
    EXPECT_EQ(OpensIn(PopupHost::Pause - 1), "greeting ");
    EXPECT_EQ(OpensIn(2), "news more ");
}

TEST_F(PopupHostTest, NewsWaitAfterTheLastGreetingEvenIfThePlayerIsThankedMeanwhile) {
    farm.Player.SessionNumber.Set(farm.Player.SessionNumber.Value() + 1);
    const Kiln::Subscription asked[] = {popups.Ask(Popup("greeting", PopupUrgency::Greeting)),
                                        popups.Ask(Popup("gift", PopupUrgency::Greeting)),
                                        popups.Ask(Popup("news"))};
    EXPECT_EQ(OpensIn(10), "greeting gift ");
    const auto thanks = popups.OpenExpected(Popup("thanks"));
    EXPECT_EQ(OpensIn(PopupHost::Pause - 11), "");
    EXPECT_EQ(OpensIn(2), "news ");
}

TEST_F(PopupHostTest, OneOfferOpensEachDayWhileItsIconIsShown) {
    Kiln::Property<bool> isIconShown{false};
    const auto first = popups.AskForOffer(Popup("icon"), isIconShown);
    EXPECT_EQ(OpensIn(1), "");
    const auto second = popups.AskForOffer(Popup("no icon"), PopupHost::HasNoIcon);
    EXPECT_EQ(popups.NextName(), "");
    EXPECT_EQ(OpensIn(1), "no icon ");
    isIconShown.Set(true);
    farm.Player.SessionNumber.Set(farm.Player.SessionNumber.Value() + 1);
    EXPECT_EQ(OpensIn(PopupHost::Pause + 1), "");
    const auto other = popups.Ask(Popup("news"));
    EXPECT_EQ(OpensIn(1), "news ");
    farm.Player.LastOfferOpened -= Kiln::ticksPerDay;
    farm.Player.SessionNumber.Set(farm.Player.SessionNumber.Value() + 1);
    EXPECT_EQ(OpensIn(PopupHost::Pause - 2), "") << "right after another popup";
    EXPECT_EQ(OpensIn(3), "icon ");
}

TEST_F(PopupHostTest, OffersWaitForAConnection) {
    struct : IConnectionCheckService {
        Kiln::ReadOnlyProperty<bool> IsConnected() const override { return isConnected; }
        Kiln::Property<bool> isConnected{false};
    } backend;
    PopupHost host(farm, game.Get<MenuSlot>(), backend, &game.Get<IStoreProducts>(), game.Get<UIState>(),
                   &game.Get<GachaService>());
    const Kiln::Subscription asked[] = {host.AskForOffer(Popup("offer"), PopupHost::HasNoIcon),
                                        host.AskToReopen(Popup("again")), host.Ask(Popup("news"))};
    EXPECT_EQ(OpensIn(2), "news ");
    backend.isConnected.Set(true);
    EXPECT_EQ(OpensIn(0.2), "");
    EXPECT_EQ(OpensIn(0.3), "again ");
    EXPECT_EQ(OpensIn(PopupHost::Pause + 1), "offer ");
    host.Dispose();
}

} // namespace Quorvel::Tillwick
