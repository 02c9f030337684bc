#include "Kiln/canvas/Sprite.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/shoeboxes/DailyShoeboxService.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

TEST(PetManagerTest, PetsTakeTurnsAndANewOneComesAtOnce) {
    RunningGame game;
    const auto shown = [&](const std::string& kind) -> std::string {
        const auto* home = game.phone.engine.world.Find("pets/" + kind);
        if (home->Children().empty()) return "";
        return home->FindChild(kind + "(Clone)/steps/joy/body/picture")
            ->Get<Kiln::Sprite>()
            ->GetPicture()
            .name;
    };
    EXPECT_EQ(shown("cat"), "");
    const auto& player = game.Get<PlayerData>();
    player.DurableMarketSeedMultiplier.Set(2);
    player.DurableProductionTimeMultiplier.Set(0.75F);
    std::string cats;
    for (int visit = 0; visit < 3; ++visit) {
        game.Get<GameService>().ReloadMain();
        game.Wait(6);
        cats += shown("cat") + " ";
    }
    EXPECT_EQ(cats, "cat-white cat cat-white ");

    const auto poodle = IAPManager::FirstWith(RewardType::multiplyProfitPerSeed);
    game.Get<IAPManager>().IAPCompleted.Publish({.Item = poodle});
    EXPECT_EQ(shown("dog"), "poodle");
    EXPECT_EQ(shown("cat"), "cat-white");
}

using DailyShoeboxServiceTest = FarmTest;

TEST_F(DailyShoeboxServiceTest, BringsBoxesOnceADayHoweverLongThePlayerWasAway) {
    DailyShoeboxService service(Game(), farm.Get<RewardService>());
    service.Initialize();
    const auto& boxes = Player().UnopenedNormalGachaBoxes;
    boxes.Set(0);
    farm.Play(3);
    EXPECT_EQ(boxes.Value(), 0);
    Player().DurableFreeDailyShoeboxes.Set(2);
    farm.Play(3);
    EXPECT_EQ(boxes.Value(), 2);
    farm.Leave(23 * 3600);
    farm.Play(3);
    EXPECT_EQ(boxes.Value(), 2);
    farm.Leave(72 * 3600);
    farm.Play(3);
    EXPECT_EQ(boxes.Value(), 4);
}

} // namespace Quorvel::Tillwick
