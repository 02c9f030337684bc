#include "Tillwick.Game/farm/plots/PlotHarvest.h"

#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/plots/TouchPlot.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

using PlotHarvestTest = FarmTest;

TEST_F(PlotHarvestTest, TakesFiveSwipesWithoutCollectingTheCrop) {
    auto& carrots = farm.Open(1);
    auto& harvest = *carrots.Get<PlotHarvest>();
    farm.Play(4);
    farm.harvestGoesOn.Set(true);
    Touch(carrots); // its harvest hasn't begun
    EXPECT_EQ(farm.flownToTractor, 0);

    std::string told;
    const auto watch = Game().Plots.HarvestSwipes.Subscribe([&](const std::string& crop) { told += crop; });
    harvest.StartHarvest();
    for (int swipe = 1; swipe <= 4; ++swipe)
        Touch(carrots);
    EXPECT_TRUE(harvest.Harvesting.Value());
    Touch(carrots);
    EXPECT_FALSE(harvest.Harvesting.Value());
    Touch(carrots);
    EXPECT_EQ(farm.flownToTractor, 5);
    EXPECT_EQ(told, "CarrotsCarrotsCarrotsCarrotsCarrots");
    EXPECT_EQ(Coins(), 0);

    farm.harvestGoesOn.Set(false);
    Touch(carrots);
    EXPECT_EQ(Coins(), 4);
}

} // namespace Quorvel::Tillwick
