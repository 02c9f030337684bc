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

// Whether the fourth bed brings the question in the season after so many harvests.
TEST(EnableNotificationsManagerTest, AsksWithTheFourthBedOnceInFiveSeasons) {
    for (const auto& [harvests, asks] : {std::pair{0, false}, {1, true}, {5, false}, {6, true}, {7, false}}) {
        RunningGame game{[harvests] {
            PlaceSave(R"({"PlayerId": "old hand", "SaveFileVersion": 46, "DataVersion": 3, "InUtcTime": true,
                          "Level": 6, "Experience": 450, "PlayerGoalStep": "13",
                          "OffersShown": ["afterPlotFivePurchase"],
                          "NoAds": {"AutoShow": {"LastAutoShownUtc": 3000000000000000000}}, "HarvestsDone": ")" +
                      std::to_string(harvests) + "\"}");
        }};
        const auto& plots = game.Get<FarmPlots>();
        const auto openBed = [&](int position) {
            game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(
                plots.At(position), plots.PlotData.getDefaultPlotNameForPosition(position));
        };
        for (const int position : {1, 2, 3, 4})
            openBed(position);
        game.Wait(4);
        const auto& menu = game.Get<UIState>().MenuOpen;
        ASSERT_EQ(menu.Value() == Menu::AskForNotificationsPopup, asks) << harvests;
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
        openBed(5); // which asks something else after the first harvest
        game.Wait(4);
        EXPECT_EQ(menu.Value(), Menu::None);
    }
}

} // namespace Quorvel::Tillwick
