#include "Tillwick.Game/engagement/messages/EnableNotificationsManager.h"

#include "Kiln/controls/Slider.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(EnableNotificationsManagerTest, AsksOnceWhenTheTractorIsAwayOrWithTheFourthBed) {
    const struct {
        int harvests, beds;
        bool hasAnswered, asks;
    } cases[] = {{0, 5, false, false}, {0, 6, false, true}, {0, 6, true, false}, {1, 4, false, true},
                 {5, 4, false, false}, {6, 4, false, true}, {6, 4, true, false}};
    for (const auto& [harvests, beds, hasAnswered, asks] : cases) {
        RunningGame game{[harvests = harvests, hasAnswered = hasAnswered] {
            PlaceSave(R"({"PlayerId": "old hand", "SaveFileVersion": 46, "DataVersion": 3, "InUtcTime": true,
                          "Level": 6, "Experience": 450, "PlayerGoalStep": "13",
                          "OffersShown": ["afterPlotFivePurchase"],
                          "NoAds": {"AutoShow": {"LastAutoShownUtc": 3000000000000000000}}, "HarvestsDone": ")" +
                      std::to_string(harvests) +
                      "\", \"HasAnsweredMessages\": " + (hasAnswered ? "true}" : "false}"));
        }};
        const auto& plots = game.Get<FarmPlots>();
        const auto openBed = [&](int position) {
            game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(
                plots.At(position), plots.PlotData.getDefaultPlotNameForPosition(position));
        };
        for (int position = 1; position <= beds; ++position)
            openBed(position);
        game.Wait(4);
        const auto& menu = game.Get<UIState>().MenuOpen;
        ASSERT_EQ(menu.Value() == Menu::AskForNotificationsPopup, asks) << harvests << ", " << beds;
        if (!asks) continue;

        std::string reason;
        const auto exits = game.Get<GameService>().UI->MenuExits.Subscribe(
            [&](const MenuExit& exit) { reason = exit.exitReason; });
        auto& slider = *game.phone.engine.world.Find("AskForNotificationsPopup(Clone)/panel/yes/way")
                            ->Get<Kiln::Slider>();
        const auto& hasAgreed = game.Get<PlayerData>().NotificationDecision;
        slider.SetValue(0.99F);
        EXPECT_FALSE(hasAgreed.Value());
        slider.SetValue(1);
        EXPECT_TRUE(hasAgreed.Value());
        EXPECT_EQ(reason, "RequestForPermission");
        EXPECT_TRUE(game.Get<PlayerData>().HasAnsweredMessages.Value());
        openBed(beds + 1); // no other question follows in this session
        game.Wait(4);
        EXPECT_EQ(menu.Value(), Menu::None);
    }
}

} // namespace Quorvel::Tillwick
