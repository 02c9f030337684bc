/*
 * Plays the sun and the rain in the running game and looks at the resulting scene. The timers in
 * the saved data drive the weather: setting one starts it, and at zero it ends. When the sun sets,
 * its coins are offered in a menu, and claiming them starts an animation that gives the screen
 * back at its end. The tests check that coins are paid once, that buttons and menus appear only
 * when they should, and that a reload doesn't begin the rain anew.
 */
#include "Tillwick.Game/farm/weather/WeatherHud.h"
#include "Kiln/controls/Toggle.h"

#include "Kiln/base/Log.h"
#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Max/LocalAdNetwork.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class WeatherHudTest : public testing::Test {
protected:
    // The path must exist, since the result is dereferenced unchecked. An inactive object is found
    // too, which IsShown relies on.
    Kiln::SceneObject& Find(const std::string& path) const { return *game.phone.engine.world.Find(path); }
    bool IsShown(const std::string& path) const { return Find(path).IsActive(); }
    double Coins() const { return farm.CurrentLocation.Money.Value().ToDouble(); }
    // Lets the sun shine until it sets, and collects this many coins meanwhile.
    void Shine(double coins) {
        farm.Player.SunTimer.Set(2);
        // The coins must come while the sun is still shining. The two waits make 3 seconds, enough
        // for the 2 seconds of sun to run out.
        game.Wait(0.5);
        farm.Funds.GainSunFunds(coins);
        game.Wait(2.5);
    }

    RunningGame game{SkipTutorial};
    GameService& farm = game.Get<GameService>();
    UIManager& ui = *farm.UI;
    WeatherHud& weather = *Find("SafeAreaPanel/weather").Get<WeatherHud>();
};

TEST_F(WeatherHudTest, CoinsOfTheSunArePaidOnce) {
    const auto& music = *Find("weather/sun").FindChild("music");
    int suns = 0; // how often the end of the sun was reported
    const auto watch = ui.MenuExits.Subscribe([&](const MenuExit& exit) { suns += exit.EndsSun(); });
    // The balance after each round: a second payment by the pause or by the end of the animation
    // would make it larger than 800 or 1600.
    for (const double earned : {800, 1600}) {
        Shine(800);
        EXPECT_TRUE(IsShown("sunEventSuccessfull"));
        EXPECT_FALSE(IsShown("SafeAreaPanel/counters"));
        weather.ClaimSunProfits();
        game.phone.engine.SetPaused(true); // before the animation has begun
        game.phone.engine.SetPaused(false);
        EXPECT_EQ(Coins(), earned);
        game.Wait(2.5);
        // The pot shows the coins of this sun, even in the second round when the player owns 1600.
        EXPECT_EQ(Find("pot/amount").Get<Kiln::Text>()->GetText(), "800");
        EXPECT_TRUE(music.IsActive());
        game.Wait(1);
        EXPECT_FALSE(music.IsActive());
        EXPECT_EQ(farm.Funds.SunEventProfit, BigDouble::ZERO);
        EXPECT_FALSE(ui.SunEventToggled.Value());
        EXPECT_TRUE(IsShown("SafeAreaPanel/counters"));
    }
    // A sun without coins offers nothing to claim, so it ends without a menu. Its end is still
    // reported, which makes three with the two rounds above.
    Shine(0);
    EXPECT_FALSE(ui.SunEventToggled.Value());
    EXPECT_EQ(game.Get<UIState>().MenuOpen.Value(), Menu::None);
    EXPECT_EQ(suns, 3);
}

TEST_F(WeatherHudTest, TheEndOfTheSunDoesNotInterruptPlanting) {
    Shine(800);
    weather.ClaimSunProfits();
    farm.Player.Features->Planting.Set(true);
    // Planting begins while the coins are still being animated. When the animation ends, it must
    // not bring back the first-level buttons.
    Find("toggles/Plant").Get<Kiln::Toggle>()->SetIsOn(true);
    game.Wait(4);
    EXPECT_FALSE(ui.SunEventToggled.Value());
    EXPECT_FALSE(ui.FirstLevelButtonsVisible.Value());
}

TEST_F(WeatherHudTest, RainCanOnlyBeExtendedByAWholeHour) {
    game.Wait(3); // until an ad is ready
    const auto canRainLonger = weather.CanRainLonger().ToProperty();
    const float longest = farm.settings.MaxRainDuration;
    // An hour more must fit under the maximum. With 3599 seconds of room it would exceed it by one
    // second, and with 3601 it fits.
    for (const auto& [seconds, can] :
         {std::pair{0.0F, true}, {longest - 3599, false}, {longest - 3601, true}}) {
        farm.CurrentLocation.RainTimer.Set(seconds);
        EXPECT_EQ(canRainLonger.Value(), can) << seconds;
    }
}

TEST_F(WeatherHudTest, WeatherButtonsNeedAnAvailableAdExceptInTheTutorial) {
    farm.Player.Features->Sun.Set(true);
    farm.Player.Features->Cloud.Set(true);
    // The steps below build on each other, so their order matters. The wait lets the buttons
    // follow the latest change.
    const auto shown = [&] {
        game.Wait(1);
        return std::pair(IsShown("weather/sun/button"), IsShown("weather/cloud/button"));
    };
    EXPECT_EQ(shown(), std::pair(true, true));
    game.Get<LocalAdNetwork>().Trouble = AdTrouble::RanOut;
    game.Get<IRewardedAdLauncher>().RequestReward(AdPlacement::cloud); // finds that no ad is left
    EXPECT_EQ(shown(), std::pair(false, false));
    // An unfinished tutorial shows both buttons although there is still no ad.
    ui.TutorialDone.Set(false);
    EXPECT_EQ(shown(), std::pair(true, true));
    ui.SunHidesHud.Set(true);
    EXPECT_EQ(shown(), std::pair(false, false));
    // While the sun shines, its own button is visible even with the rest of the HUD hidden.
    farm.Player.SunTimer.Set(20);
    EXPECT_EQ(shown(), std::pair(true, false));
}

TEST_F(WeatherHudTest, OnlyNewRainBeginsWithAShower) {
    const auto begin = [&] {
        // The service is looked up on each call, because the reload below replaces the farm.
        game.Get<GameService>().CurrentLocation.RainTimer.Set(1000);
        game.Wait(1);
        return IsShown("drops/shower");
    };
    EXPECT_TRUE(begin());
    farm.ReloadMain();
    game.Wait(2);
    // The saved rain goes on after the reload, as the dark sky shows, but without the shower of
    // its beginning.
    EXPECT_TRUE(IsShown("rain/sky/shade"));
    EXPECT_FALSE(IsShown("drops/shower"));
    // The rain has to end first, or setting the timer would only prolong it.
    game.Get<GameService>().CurrentLocation.RainTimer.Set(0);
    game.Wait(2);
    EXPECT_TRUE(begin());
}

// Otherwise the tutorial would keep waiting for the player to open the cloud's menu.
TEST_F(WeatherHudTest, TheMenuDuringRainCountsAsSeenAndClosesWithTheRain) {
    farm.CurrentLocation.RainTimer.Set(100);
    // During rain this opens the menu for rain in progress, and that must set CloudEventShown as
    // well.
    weather.OpenCloudMenu();
    EXPECT_TRUE(IsShown("cloudInProgressMenu"));
    EXPECT_TRUE(ui.CloudEventShown.Value());
    farm.CurrentLocation.RainTimer.Set(0);
    // The menu closes as soon as the timer is set to zero, without any time passing.
    EXPECT_EQ(game.Get<UIState>().MenuOpen.Value(), Menu::None);
}

} // namespace Quorvel::Tillwick
