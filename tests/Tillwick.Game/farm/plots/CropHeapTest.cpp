#include "Tillwick.Game/farm/plots/CropHeap.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Quorvel::Tillwick {

TEST(CropHeapTest, GrowsWithTheTimeAndStaysUntilItIsCollected) {
    RunningGame game;
    auto& plots = game.Get<FarmPlots>();
    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(plots.At(1), "Carrots");
    auto& plot = plots.At(1);
    plot.AddFarmer();
    game.Wait(0.1);
    const auto& pieces = *plot.Object().GetInChildren<CropHeap>()->Object().FindChild("pieces");
    const auto heapAfter = [&](double minutes) {
        plot.CollectCrop();
        game.Wait(0.1);
        EXPECT_EQ(pieces.Children().size(), 0U);
        plot.AdvanceFarmingRounds(static_cast<float>(minutes * 60), 0);
        game.Wait(1);
        return pieces.Children().size();
    };
    EXPECT_EQ(heapAfter(1), 0U);
    EXPECT_EQ(heapAfter(10), 3U);
    EXPECT_EQ(heapAfter(3 * 24 * 60), 15U);
    plot.AddToProduction(1000); // with more stacks, the same crop takes less time
    game.Wait(0.1);
    EXPECT_EQ(pieces.Children().size(), 15U);
}

TEST(CropHeapTest, FallingPiecesLandAtOnceWhenAMenuOpens) {
    RunningGame game;
    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(game.Get<FarmPlots>().At(1), "Carrots");
    auto& plot = game.Get<FarmPlots>().At(1);
    plot.AddFarmer();
    game.Wait(0.1);
    plot.AdvanceFarmingRounds(3600 * 8, 0);
    game.Wait(0.2);
    const auto& pieces = *plot.Object().GetInChildren<CropHeap>()->Object().FindChild("pieces");
    const auto isFalling = [](const auto& piece) {
        return piece->FindChild("crop")->transform.LocalPosition().y > 0;
    };
    EXPECT_TRUE(std::ranges::any_of(pieces.Children(), isFalling));
    game.Get<GameService>().UI->OpenMenu(Menu::welcomeBackPopup);
    EXPECT_TRUE(std::ranges::none_of(pieces.Children(), isFalling));
}

} // namespace Quorvel::Tillwick
