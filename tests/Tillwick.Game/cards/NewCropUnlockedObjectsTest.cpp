#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(NewCropUnlockedObjectsTest, DiscoveringUnicornsBringsOneWildUnicorn) {
    RunningGame game(SkipTutorial);
    const auto& animals = game.phone.engine.world.Find("Ground/wild animals")->Children();
    EXPECT_EQ(animals.size(), 0U);
    auto& card = *CardData::Of(game.Get<PlayerData>().CardDatas, "Unicorns");
    card.LevelUp();
    EXPECT_EQ(animals.size(), 1U);
    card.LevelUp();
    EXPECT_EQ(animals.size(), 1U);
}

TEST(NewCropUnlockedObjectsTest, ASceneCanPutTheObjectElsewhere) {
    RunningGame game(SkipTutorial);
    const auto made = game.phone.engine.templates.Build(Kiln::Node::Parse(R"yaml(
name: Meadow
NewCropUnlockedObjects: {Crop: Unicorns, UnlockPrefab: UnicornOnFarm}
children: [{name: pond, RxInstantiate: {Source: NewCropUnlockedObjects.Instantiated}}]
)yaml",
                                                                          "Meadow"));
    const auto& meadow = game.phone.engine.world.Copy(*made, game.phone.engine.scenes.SceneContainer());
    game.Wait(0.1);
    CardData::Of(game.Get<PlayerData>().CardDatas, "Unicorns")->LevelUp();
    EXPECT_EQ(meadow.FindChild("pond")->Children().size(), 1U);
}

} // namespace Quorvel::Tillwick
