#include "Tillwick.Game/farm/FarmTest.h"

namespace Quorvel::Tillwick {

using PlotManagerTest = FarmTest;

TEST_F(PlotManagerTest, WithoutAFarmerTheCropWaitsToBeCollected) {
    auto& carrots = farm.Open(1);
    farm.Play(2.9);
    EXPECT_FALSE(carrots.cropReady.Value());
    farm.Play(20);
    EXPECT_EQ(carrots.State->AccumulatedCrop.Value(), 1);
    carrots.CollectCrop();
    carrots.CollectCrop();
    EXPECT_EQ(Coins(), 4);
    farm.Play(3.1);
    EXPECT_TRUE(carrots.cropReady.Value());
}

} // namespace Quorvel::Tillwick
