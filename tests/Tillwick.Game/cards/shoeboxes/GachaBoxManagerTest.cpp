#include "Tillwick.Game/cards/shoeboxes/GachaBoxManager.h"

#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAdDrop.h"
#include "Tillwick.Game/farm/FarmTest.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

class GachaBoxManagerTest : public FarmTest {
protected:
    GachaBoxManagerTest() {
        farm.settings.GachaBoxOnCollectSwipeChance = farm.settings.GachaBoxOnHarvestSwipeChance = 1;
        farm.settings.GachaBoxOnAdWatchedChance = 1;
        Player().UnopenedNormalGachaBoxes.Set(0);
        manager.Initialize();
    }
    void FindBoxes() {
        Game().Plots.CollectSwipes.Publish("Carrots");
        Game().Plots.HarvestSwipes.Publish("Carrots");
        farm.ads.earned.Publish(AdPlacement::silo);
    }

    GachaService gacha{Game(), farm.saves->crops};
    GachaBoxManager manager{Game(), gacha, farm.Get<RewardService>(), farm.ads,
                            farm.Get<TechTreeMultipliers>()};
};

TEST_F(GachaBoxManagerTest, SwipesAndAdsFindBoxesOnceThereAreNinePlots) {
    Player().MostPlotsUnlocked.Set(8);
    FindBoxes();
    EXPECT_EQ(Player().UnopenedNormalGachaBoxes.Value(), 0);
    Player().MostPlotsUnlocked.Set(9);
    FindBoxes();
    EXPECT_EQ(Player().UnopenedNormalGachaBoxes.Value(), 3);
}

TEST_F(GachaBoxManagerTest, BoughtBoxesAreDeliveredOrOpenedAtOnce) {
    manager.NewPurchaseWithGems("boxes");
    EXPECT_EQ(Player().UnopenedNormalGachaBoxes.Value(), 3);
    manager.NewGachaBoxes.Publish({.GainType = eGainType::coinPurchase});
    EXPECT_EQ(Player().UnopenedNormalGachaBoxes.Value(), 3);
    farm.Get<RewardService>().GiveReward({RewardType::addToShoeboxes, 2}, IncomeType::Iap);
    EXPECT_EQ(Player().LifetimeShoeboxes.Value(), 6);
    EXPECT_EQ(Player().CoinGachaPrice.Value(), BigDouble::create(1, 19));
}

TEST_F(GachaBoxManagerTest, ADuplicateFromABoxPaysGems) {
    const double before = Player().Gems.Value().ToDouble();
    UnlockPiece piece{.IngredientName = "Goats", .Position = 2, .PreviouslyUnlocked = {2}};
    gacha.UnlockedPieces.Publish(piece);
    EXPECT_EQ(Player().Gems.Value(), before + 3);
}

TEST(ShoeboxAdDropTest, ChancesAddUpToAtMostOne) {
    struct {
        int plots;
        bool isMain;
        float durable, bonus;
        bool canDrop;
        float chance, shownBonus;
    } const cases[] = {{8, true, -1, 0.1F, false, 0, 0},
                       {9, false, -1, 0.1F, false, 0, 0},
                       {9, true, -1, 0.1F, true, 0.15F, 0.1F},
                       {12, true, 0.2F, 0, true, 0.2F, 0},
                       {12, true, 0.95F, 0.1F, true, 1, 0.05F}};
    for (const auto& c : cases) {
        const auto drop = ShoeboxAdDrop::Evaluate(c.plots, c.isMain, c.durable, 0.05F, c.bonus);
        EXPECT_EQ(drop.CanDrop, c.canDrop);
        EXPECT_FLOAT_EQ(drop.Chance, c.chance);
        EXPECT_NEAR(drop.TechTreeBonus, c.shownBonus, 1e-6);
    }
}

} // namespace Quorvel::Tillwick
