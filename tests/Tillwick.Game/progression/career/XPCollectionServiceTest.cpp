#include "Tillwick.Game/progression/career/XPCollectionService.h"

#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

using XPCollectionServiceTest = FarmTest;

TEST_F(XPCollectionServiceTest, CropsBringExperienceOnceItIsUnlocked) {
    farm.settings.ExperienceOnCollectSwipeChance = 1;
    XPCollectionService service(Game(), farm.Get<RewardService>());
    service.Initialize();
    std::string told;
    const auto subscription =
        service.FarmPlotXPCollected.Subscribe([&](const std::string& crop) { told += crop + " "; });
    Player().Level.Set(9);
    Game().Plots.CollectSwipes.Publish("Carrots");
    Player().Features->XpHarvest.Set(true);
    EXPECT_EQ(told, "");
    for (int i = 0; i < 2; ++i)
        Game().Plots.CollectSwipes.Publish("Cows");
    EXPECT_EQ(told, "Cows Cows ");
    EXPECT_EQ(Player().Experience.Value(), 3);
}

} // namespace Quorvel::Tillwick
