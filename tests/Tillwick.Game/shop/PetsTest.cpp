#include "Kiln/canvas/Sprite.h"
#include "Kiln/motion/Animator.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/shoeboxes/DailyShoeboxService.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/shop/UIPets.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

TEST(PetManagerTest, PetsTakeTurnsAndABoughtOneAppearsAfterTheShopCloses) {
    RunningGame game;
    const auto shown = [&](const std::string& kind) -> std::string {
        const auto* home = game.phone.engine.world.Find("pets/" + kind);
        if (home->Children().empty()) return "";
        return home->FindChild(kind + "(Clone)/steps/joy/body/picture")
            ->Get<Kiln::Sprite>()
            ->GetPicture()
            .name;
    };
    const auto barnDoor = [&] {
        return game.phone.engine.world.Find("barn/right/door")->Get<Kiln::Animator>()->Current();
    };
    EXPECT_EQ(shown("cat"), "");
    EXPECT_EQ(barnDoor(), "Closed");
    auto& player = game.Get<PlayerData>();
    player.DurableMarketSeedMultiplier.Set(2);
    player.DurableProductionTimeMultiplier.Set(0.75F);
    std::string cats;
    for (int visit = 0; visit < 3; ++visit) {
        game.Get<GameService>().ReloadMain();
        game.Wait(6);
        cats += shown("cat") + " ";
    }
    EXPECT_EQ(cats, "cat-white cat cat-white ");
    EXPECT_EQ(barnDoor(), "Open");

    const auto poodle = IAPManager::FirstWith(RewardType::multiplyProfitPerSeed);
    game.Get<IAPManager>().IAPCompleted.Publish({.Item = poodle});
    game.Wait(0.3);
    EXPECT_EQ(shown("dog"), "");
    game.Wait(0.2);
    EXPECT_EQ(shown("dog"), "poodle");
    EXPECT_EQ(shown("cat"), "cat-white");
}

TEST(UIPetsTest, ShowsEachBoostAsShortText) {
    RunningGame game;
    auto& player = game.Get<PlayerData>();
    auto& overlays = *game.phone.engine.world.Find("overlays");
    const auto& pets = *game.Get<GameInstantiator>().Instantiate("PetBoost", overlays).Get<UIPets>();
    player.DurableMarketSeedMultiplier.Set(2.5F);
    player.DurableFreeDailyShoeboxes.Set(2);
    player.DurableProductionTimeMultiplier.Set(0.8F);
    player.DurableProfitPerSeedMultiplier.Set(1.5F);
    std::string boosts;
    for (const auto& boost : {pets.Cat1Multiplier(), pets.Cat2Multiplier(), pets.Cat3Multiplier(),
                              pets.Dog1Multiplier(), pets.Dog2Multiplier()})
        boosts += boost.ToProperty().Value() + " ";
    EXPECT_EQ(boosts, "2.5X 2X -20% 1X 50% ");
}

TEST(UIPetsTest, OnlyFarmersEarnMoreWithADogWhileThePlayerIsAway) {
    RunningGame game;
    auto& plots = game.Get<FarmPlots>();
    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(plots.At(1), "Carrots");
    game.Get<GameService>().UI->OpenMenu(Menu::welcomeBackPopup);
    game.Wait(0.1);
    const auto& pet = *game.phone.engine.world.Find("welcomeBackPopup(Clone)/panel/pet");
    EXPECT_FALSE(pet.IsActive());
    plots.At(1).AddFarmer();
    EXPECT_TRUE(pet.IsActive());
}

using DailyShoeboxServiceTest = FarmTest;

TEST_F(DailyShoeboxServiceTest, BringsBoxesOnceADayHoweverLongThePlayerWasAway) {
    DailyShoeboxService service(Game(), farm.Get<RewardService>());
    service.Initialize();
    auto& boxes = Player().UnopenedNormalGachaBoxes;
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
