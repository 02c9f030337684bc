#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/config/StringCache.h"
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
    // The buttons on the HUD that open the map.
    std::string Buttons() const {
        std::string names;
        for (const auto& button : game.phone.engine.world.Find("buttons/thumb/map")->Children())
            if (button->IsSetActive()) names += button->Name() + " ";
        return names;
    }
    MenuId Shown() const { return game.Get<UIState>().MenuOpen.Value()->MenuId; }

    RunningGame game;
};

TEST_F(EventMapTest, TheMapOpensWithTheFirstHarvestAndThenWithEvents) {
    const auto& player = game.Get<PlayerData>();
    EXPECT_EQ(Buttons(), "");
    player.HarvestsDone.Set(1);
    EXPECT_EQ(Buttons(), "MapTutorial(Clone) ");
    player.Features->EventFarms.Set(true);
    EXPECT_EQ(Buttons(), "Map(Clone) ");
    game.Wait(0.6);
    EXPECT_EQ(Shown(), MenuId::EventFarmUnlockedPopup);
}

TEST_F(EventMapTest, ASettingOpensItWithTheThirdBed) {
    game.Get<StringCache>().Cache("Settings", R"({"UnlockEventMapButtonInTutorial":true})");
    game.phone.engine.scenes.Load("Main");
    game.Wait(6);
    for (int position = 1; position <= 3; ++position) {
        EXPECT_EQ(Buttons(), "");
        auto& plot = game.Get<FarmPlots>().At(position);
        game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(plot, plot.Data->Name);
        game.Wait(0.1);
    }
    EXPECT_EQ(Buttons(), "Map(Clone) ");
    EXPECT_EQ(Shown(), MenuId::EventFarmUnlockedPopup);
    EXPECT_EQ(game.Get<PlayerData>().ResearchTokens.Value(), 10);
}

} // namespace Quorvel::Tillwick
