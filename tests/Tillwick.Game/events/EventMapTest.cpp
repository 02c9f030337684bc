/*
 * Runs a whole game and checks the map of event farms: which HUD button opens it, when its popup
 * comes, which events have pins and which places look open. The tests change player data, menus or
 * the clock, then read the result back from the object tree by name. Buttons and pins are checked
 * right after the change that moves them, while popups, freshly opened menus and scene loads get
 * some game time through Wait first. Loading Main again after a pause plays the part of a later
 * session.
 */
#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/config/StringCache.h"
#include "Tillwick.Game/events/EventCollectionRunner.h"
#include "Tillwick.Game/events/map/UIMapEventButton.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class EventMapTest : public testing::Test {
protected:
    // Returns the buttons on the HUD that open the map.
    std::string Buttons() const {
        // Each name is followed by a space, so expected strings end in one, and a row without
        // active buttons gives an empty string.
        std::string names;
        for (const auto& button : game.phone.engine.world.Find("buttons/thumb/map")->Children())
            if (button->IsSetActive()) names += button->Name() + " ";
        return names;
    }
    // Returns the ids of the events that have a pin on the map.
    std::string Pins() const {
        // Hidden pins are in the tree too, so the active state of their "shown" child decides. The
        // id comes from the EventRunner in the pin's own context.
        std::string days;
        for (const auto* pin :
             game.phone.engine.world.Find("MapFullScreen")->GetAllInChildren<UIMapEventButton>())
            if (pin->Object().FindChild("shown")->IsSetActive())
                days += pin->Object().Context()->Get<EventRunner>().Config->ID + " ";
        return days;
    }
    MenuId Shown() const { return game.Get<UIState>().MenuOpen.Value()->MenuId; }

    RunningGame game;
};

TEST_F(EventMapTest, TheMapButtonComesWithTheFirstHarvestAndChangesWithEventFarms) {
    auto& player = game.Get<PlayerData>();
    EXPECT_EQ(Buttons(), "");
    // One finished harvest brings the tutorial button. The feature flag then replaces it, so the
    // two are not active together.
    player.HarvestsDone.Set(1);
    EXPECT_EQ(Buttons(), "MapTutorial(Clone) ");
    player.Features->EventFarms.Set(true);
    EXPECT_EQ(Buttons(), "Map(Clone) ");
    // The popup follows the button after a delay, which must be over within 0.6 seconds.
    game.Wait(0.6);
    EXPECT_EQ(Shown(), MenuId::EventFarmUnlockedPopup);
}

TEST_F(EventMapTest, ASettingOpensTheMapWithTheThirdBed) {
    // Cached before Main loads again, so that the new scene starts with this setting.
    game.Get<StringCache>().Cache("Settings", R"({"UnlockEventMapButtonInTutorial":true})");
    game.phone.engine.scenes.Load("Main");
    game.Wait(6);
    for (int position = 1; position <= 3; ++position) {
        // Checked before each unlock, so it covers zero, one and two open beds. Only the third
        // brings the button.
        EXPECT_EQ(Buttons(), "");
        auto& plot = game.Get<FarmPlots>().At(position);
        game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(plot, plot.Data->Name);
        game.Wait(0.1);
    }
    EXPECT_EQ(Buttons(), "Map(Clone) ");
    game.Wait(0.5);
    EXPECT_EQ(Shown(), MenuId::EventFarmUnlockedPopup);
    EXPECT_EQ(game.Get<PlayerData>().ResearchTokens.Value(), 10);

    // Closing the popup and emptying the tokens makes a second popup or a second gift of 10
    // visible after the reload.
    game.Get<UIState>().MenuOpen.Set(Menu::None);
    game.Get<PlayerData>().ResearchTokens.Set(0);
    game.phone.engine.SetPaused(true); // saves the game
    game.phone.engine.SetPaused(false);
    game.phone.engine.scenes.Load("Main");
    game.Wait(6);
    EXPECT_EQ(Buttons(), "Map(Clone) ");
    EXPECT_NE(Shown(), MenuId::EventFarmUnlockedPopup) << "the third bed was open already";
    EXPECT_EQ(game.Get<PlayerData>().ResearchTokens.Value(), 0);
}

TEST_F(EventMapTest, AnEventWithUnclaimedRewardsIsShownFirst) {
    auto& island = *game.Get<EventCollectionRunner>().GetEventRunnerWithID("2030-02-27|SunnyIsland");
    island.MarkEventParticipated();
    // Taking part and having progress on a goal leaves this event with something to claim.
    island.GetEventStateForEventRunner()->GoalStates.front()->CurrentAmount.Set(1);
    game.Get<PlayerData>().Features->EventFarms.Set(true);
    game.phone.engine.SetPaused(true); // saves the game
    // 14 days after 2030-02-27 is 2030-03-13, the date in the id of the next island event.
    game.time.Advance(14 * 86400.0);   // the island is open again
    game.phone.engine.SetPaused(false);
    game.phone.engine.scenes.Load("Main");
    game.Wait(3);
    game.Get<UIState>().MenuOpen.Set(Menu::MapFullScreen);
    game.Wait(0.1);
    // The place has one pin for two events, and the older one keeps it until its rewards are
    // claimed.
    EXPECT_EQ(Pins(), "2030-02-27|SunnyIsland ");
    auto& farm = **game.Get<PlayerData>().EventStates.Find("2030-02-27|SunnyIsland");
    farm.RewardsClaimed.Set(true);
    // No Wait comes before this check: the pin has to change as soon as RewardsClaimed does.
    EXPECT_EQ(Pins(), "2030-03-13|SunnyIsland ");
}

TEST_F(EventMapTest, AnEventWithAllGoalsReachedIsShownAsClosed) {
    game.Get<PlayerData>().Features->EventFarms.Set(true);
    game.Get<UIState>().MenuOpen.Set(Menu::MapFullScreen);
    game.Wait(0.1);
    const auto* island = game.phone.engine.world.Find("MapFullScreen")->FindDescendant("TropicalIsland");
    const auto* open = island->FindDescendant("next")->FindChild("open");
    EXPECT_TRUE(open->IsSetActive());
    // Find must succeed here, so the event needs a state in the player data although nobody has
    // played it.
    for (const auto& goal : (*game.Get<PlayerData>().EventStates.Find("2030-02-27|SunnyIsland"))->GoalStates)
        goal->CurrentAmount.Set(goal->TargetAmount);
    game.Wait(0.1);
    EXPECT_FALSE(open->IsSetActive());
    const auto* time = island->FindDescendant("closed")->FindDescendant("time");
    // The escape takes exactly four hex digits, so the text is "11d", a no-break space and "11h".
    EXPECT_EQ(time->Get<Kiln::Text>()->GetText(), "Opens in 11d\u00A011h");
}

TEST_F(EventMapTest, TheMapShowsTheNextEventsThoughTheGameStaysOpen) {
    game.Get<PlayerData>().Features->EventFarms.Set(true);
    auto& menu = game.Get<UIState>().MenuOpen;
    std::string shown;
    for (int week = 0; week < 5; ++week) {
        // The map is closed before each jump of a week and opened again here, but the scene is
        // never reloaded, so the events must move on within one session.
        menu.Set(Menu::MapFullScreen);
        game.Wait(2);
        for (const std::string place : {"TropicalIsland", "DrySeason"}) {
            const auto* island = game.phone.engine.world.Find("MapFullScreen")->FindDescendant(place);
            if (island->FindDescendant("next")->FindDescendant("open")->IsActive()) shown += place + " ";
        }
        menu.Set(Menu::None);
        game.time.Advance(7 * 86400.0);
    }
    // Weeks 0, 2 and 4 show the island and weeks 1 and 3 the dry season, with one open place a
    // week.
    EXPECT_EQ(shown, "TropicalIsland DrySeason TropicalIsland DrySeason TropicalIsland ");
}

} // namespace Quorvel::Tillwick
