#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(NewCropUnlockedObjectsTest, DiscoveringUnicornsBringsOneWildUnicorn) {
    RunningGame game(SkipTutorial);
    const auto& animals = game.phone.engine.world.Find("Ground/wild animals")->Children();
    EXPECT_EQ(animals.size(), 0U);
    const auto& card = *CardData::Of(game.Get<PlayerData>().CardDatas, "Unicorns");
    card.LevelUp();
    EXPECT_EQ(animals.size(), 1U);
    card.LevelUp();
    EXPECT_EQ(animals.size(), 1U);
}

} // namespace Quorvel::Tillwick
