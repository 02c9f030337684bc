#include "Kiln/canvas/Camera.h"
#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Layout.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/scenes/TreeBuilder.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/offers/HudOfferPanel.h"
#include "Tillwick.Game/progression/career/XPCollectionService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"
#include "Tillwick.Game/ui/hud/HudLocationLayout.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class HudTest : public testing::Test {
protected:
    Kiln::SceneObject& Find(const std::string& path) const { return *game.phone.engine.world.Find(path); }
    // Converts a rectangle, relative to the middle of the plot's upper edge, to pixels of the screen.
    static Kiln::Rect OnScreen(const PlotManager& plot, Kiln::Vector2 centre, Kiln::Vector2 size) {
        const Kiln::View view = Kiln::Camera::Main()->GetView();
        return BoundsOf({centre - size * 0.5F, size}, view.ToPixels() * plot.Object().transform.World());
    }
    static bool Meet(const Kiln::Rect& a, const Kiln::Rect& b) {
        const auto shared = Intersection(a, b).size;
        return shared.x > 1 && shared.y > 1; // edges may touch
    }

    RunningGame game;
    GameService& farm = game.Get<GameService>();
    Kiln::Screen& screen = game.phone.screen;
};

TEST_F(HudTest, CoversNoBedAndNoBubble) {
    auto& features = *farm.Player.Features;
    for (auto* feature : {&features.Gems, &features.Seeds, &features.EarningsPerSecond, &features.Planting,
                          &features.PlotDiscState, &features.XpHarvest, &features.Sun, &features.Cloud,
                          &features.Silo, &features.DailyLoginRewards, &features.Chickadee,
                          &features.FarmShop, &features.Market, &features.DailyGoals, &features.EventFarms})
        feature->Set(true);
    farm.CurrentLocation.HarvestsDone.Set(2);
    farm.Player.PurchasedSiloLevel.Set(30); // the largest silo
    farm.CurrentLocation.RainTimer.Set(10000);
    farm.Player.PayDayTimer.Set(10000);
    farm.UI->TutorialDone.Set(false);
    auto& offers = *Find("buttons/sky/offers").Get<HudOfferPanel>();
    offers.SetVisible(*offers.Object().Children().front(), true);
    game.Wait(1);
    const Kiln::Vector2 windows[] = {{540, 960}, {540, 1200}, {720, 960}};
    for (const auto window : windows) {
        screen.Resize(window);
        for (const auto* part : {"SafeAreaPanel/buttons", "SafeAreaPanel/toggles", "SafeAreaPanel/counters",
                                 "tutorial/lead/goal", "weather/cloud", "weather/sun/button/picture"})
            for (const auto* graphic : Find(part).GetAllInChildren<Kiln::Graphic>()) {
                const auto place = screen.PlaceOf(*graphic);
                for (const auto& plot : farm.Plots)
                    EXPECT_FALSE(place && (Meet(*place, OnScreen(*plot, {0, -146}, {320, 292})) ||
                                           Meet(*place, OnScreen(*plot, {0, 6}, {212, 124}))))
                        << graphic->Object().Path() << " covers " << plot->Data->Name << " in a window of "
                        << window.x << " x " << window.y;
            }
    }
}

TEST_F(HudTest, NothingTouchesTheBadgesOfTheButtons) {
    const auto touches = [this](const char* path, const char* badge) {
        game.Wait(1);
        Find(badge).SetActive(true);
        Kiln::RefreshLayout();
        return Meet(*screen.PlaceOf(*Find(path).Get<Kiln::Graphic>()),
                    *screen.PlaceOf(*Find(badge).Get<Kiln::Graphic>()));
    };
    farm.Player.Features->Silo.Set(true);
    EXPECT_FALSE(touches("tutorial/lead/goal/banner/paper", "buttons/meadow/Silo/crate/box/badge"));
    farm.Player.Features->FarmShop.Set(true);
    farm.Player.Features->EventFarms.Set(true);
    EXPECT_FALSE(touches("buttons/meadow/events/Event(Clone)/time", "buttons/thumb/Shop/badge"));
}

// In wide windows, the buttons would be seen beside a page.
TEST_F(HudTest, TheButtonsInTheSkyAreHiddenOnPages) {
    farm.Player.Features->Sun.Set(true);
    farm.UI->TutorialDone.Set(false);
    auto& shown = game.Get<UIState>().MenuOpen;
    const auto isSeen = [this](const char* path) {
        game.Wait(1);
        return Find(path).IsActive();
    };
    EXPECT_TRUE(isSeen("weather/sun/button"));
    shown.Set(Menu::FarmMastery);
    game.Wait(1);
    shown.Set(Menu::PlayerStats); // one page replaces the other
    EXPECT_FALSE(isSeen("weather/sun/button"));
    EXPECT_FALSE(isSeen("buttons/sky"));
    shown.Set(Menu::None);
    EXPECT_TRUE(isSeen("weather/sun/button"));
    EXPECT_TRUE(isSeen("buttons/sky"));
}

TEST_F(HudTest, TheCalendarTakesTheSilosPlaceOnAnEventsFarm) {
    const auto& meadow = Find("buttons/meadow");
    const auto& calendar = meadow.FindChild("Calendar")->transform;
    const auto home = calendar.Anchors().position;
    auto& layout = *meadow.Get<HudLocationLayout>();
    layout.Placements.insert(layout.Placements.begin(), {}); // a placement whose object is missing
    layout.ApplyLayout(false);
    EXPECT_EQ(calendar.Anchors().position.x, meadow.FindChild("Silo")->transform.Anchors().position.x);
    EXPECT_EQ(calendar.Anchors().position.y, home.y);
    layout.ApplyLayout(true);
    EXPECT_EQ(calendar.Anchors().position, home);
}

TEST_F(HudTest, ThePlantButtonReturnsInFullSize) {
    farm.Player.Features->Planting.Set(true);
    auto& plant = Find("toggles/Plant");
    farm.UI->ToggleButtons(false);
    farm.UI->ToggleButtons(true);
    plant.Get<Kiln::Animator>()->SetBool("Calls", true); // as when a milestone is affordable
    game.Wait(1);
    EXPECT_EQ(plant.transform.LocalScale(), (Kiln::Vector3{1, 1, 1}));
}

TEST_F(HudTest, TheSceneryFillsTheWindow) {
    const Kiln::Vector2 windows[] = {{540, 1260}, {1260, 540}, {1920, 540}};
    for (const auto window : windows) {
        screen.Resize(window);
        for (const auto corner : {Kiln::Vector2{1, 1}, window - Kiln::Vector2{1, 1}})
            EXPECT_NE(screen.Hit(corner), nullptr) << "in a window of " << window.x << " x " << window.y;
    }
}

TEST_F(HudTest, TheFarmIsNotRedrawnBehindAMenu) {
    farm.Player.Features->Sun.Set(true);
    farm.UI->TutorialDone.Set(false);
    farm.CurrentLocation.RainTimer.Set(10000);
    EXPECT_TRUE(game.IsRedrawn());
    farm.UI->OpenAndroidQuitMenu();
    game.Wait(1);
    EXPECT_FALSE(game.IsRedrawn());
}

TEST_F(HudTest, ExperienceFliesFromItsPlotToTheLevel) {
    farm.Player.Experience.Set(1); // shows the level
    game.Get<XPCollectionService>().FarmPlotXPCollected.Publish("Carrots");
    const auto inTheAir = [&] {
        return std::ranges::count_if(Find("experience").Children(),
                                     [](const auto& particle) { return particle->IsSetActive(); });
    };
    game.Wait(0.3);
    EXPECT_EQ(inTheAir(), 5);
    game.Wait(1);
    EXPECT_EQ(inTheAir(), 0);
}

TEST_F(HudTest, BannersDoNotOverlap) {
    auto& banners = *Find("notification").Get<Banners>();
    const auto show = [&](const char* text) -> Kiln::Image& {
        banners.MakeNotificationBannerObject(text);
        return *Find(std::string("notification/") + (text[0] == '1' ? "upper" : "lower"))
                    .GetInChildren<Kiln::Image>();
    };
    const auto& older = show("1");
    game.Wait(0.5);
    const auto& newer = show("2");
    for (double time = 0; time < 2.4; time += 0.05) {
        game.Wait(0.05);
        EXPECT_FALSE(Meet(*screen.PlaceOf(older), *screen.PlaceOf(newer))) << time;
    }
    show("3");
    game.Wait(0.05);
    EXPECT_EQ(Find("notification/lower").Children().size(), 1U); // the third banner has replaced the second
}

TEST_F(HudTest, ABannerCanPlayARandomSound) {
    const auto banner = Kiln::Node::Parse("{name: Banner, RandomClip: {clips: [coin-1, coin-2]}, "
                                          "NotificationItem: {Clip: \":RandomClip\"}}",
                                          "Test");
    EXPECT_NO_THROW(Kiln::TreeBuilder(game.phone.engine.templates).Build(banner));
}

// On some pages, a banner must cover the row below the coins. On the farm, a wide one would touch the rain's
// countdown.
TEST_F(HudTest, AShortBannerIsWideOnlyOverAPage) {
    Find("notification").Get<Banners>()->MakeNotificationBannerObject("Hello");
    const auto widthOver = [this](const Menu::Handle& menu) {
        farm.UI->OpenMenu(menu);
        game.Wait(0.5);
        Kiln::RefreshLayout();
        return Find("notification").GetInChildren<Kiln::Image>()->Object().transform.Size().x;
    };
    EXPECT_LT(widthOver(Menu::None), 400);
    EXPECT_EQ(widthOver(Menu::FarmImprovementsFullscreen), 1000);
    EXPECT_LT(widthOver(Menu::dailyLoginMenu), 400);
}

TEST_F(HudTest, BannersHideNeitherTitlesNorSeeds) {
    farm.Player.Features->Seeds.Set(true);
    auto& banners = *Find("notification").Get<Banners>();
    const std::pair<Menu::Handle, const char*> sights[] = {
        {Menu::FarmImprovementsFullscreen, "FarmImprovementsFullscreen(Clone)/panel/title"},
        {Menu::FarmImprovementsFullscreen, "counters/Seeds/picture"},
        {Menu::dailyLoginMenu, "dailyLoginMenu(Clone)/panel/ribbon"}};
    for (const auto& [menu, sight] : sights) {
        farm.UI->OpenMenu(menu);
        for (int row = 0; row < 2; ++row)
            banners.MakeNotificationBannerObject("Whatever was bought has a long name");
        game.Wait(1);
        auto place = *screen.PlaceOf(*Find(sight).Get<Kiln::Graphic>());
        if (Find(sight).Get<Kiln::Text>()) place.size.y *= 0.75F; // the top of a text line is empty
        for (const auto* banner : banners.Object().GetAllInChildren<Kiln::Image>())
            EXPECT_FALSE(Meet(*screen.PlaceOf(*banner), place)) << sight;
        game.Wait(3);
    }
}

} // namespace Quorvel::Tillwick
