#include "Tillwick.Game/cards/CardData.h"

#include "Tillwick.Game/farm/FarmTables.h"
#include "Tillwick.Game/farm/crops/PlotDatas.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(CardDataTest, ANewLevelStartsWithoutPieces) {
    CardData card("Carrots");
    EXPECT_EQ(card.AchievedLevel.Value(), CardLevel::Locked);
    card.UnlockedPieces.Add(3);
    card.CardLevels.Set(CardLevel::Locked);
    EXPECT_EQ(card.UnlockedPieces.Size(), 1U);

    card.CardLevels.Set(CardLevel::Platinum);
    EXPECT_TRUE(card.UnlockedPieces.Empty());
    EXPECT_EQ(card.AchievedLevel.Value(), CardLevel::Gold);
    card.PlatinumLevels.Set(1);
    EXPECT_EQ(card.AchievedLevel.Value(), CardLevel::Platinum);

    card.CardLevels.Set(CardLevel::Silver);
    EXPECT_EQ(card.CurrentCardLevel.Value(), CardLevel::Platinum);
}

TEST(CardDataTest, SavedCardsKeepTheirPiecesAndNewCropsGetCards) {
    const FarmTables tables;
    const PlotDatas plots("main");
    const auto cards = CardData::parseCurrent(
        plots, Kiln::Json::ParseSave(R"([{"Name":"Goats","Level":"Silver","Unlocked":[2,0]},)"
                                     R"({"Name":"Dragons","Level":"Gold","Unlocked":[]},)"
                                     R"({"Name":"Carrots","Level":"silver","PlatinumLevel":2}])"));
    ASSERT_EQ(cards.size(), 3U);
    cards[0]->Discover(); // as at each start of the game while goats grow
    EXPECT_EQ(cards[0]->IngredientName, "Goats");
    EXPECT_EQ(cards[0]->CardLevels.Value(), CardLevel::Silver);
    EXPECT_EQ(cards[0]->CurrentCardLevel.Value(), CardLevel::Silver);
    EXPECT_EQ(cards[0]->AchievedLevel.Value(), CardLevel::Bronze);
    EXPECT_EQ(cards[0]->UnlockedPieces.Items(), (std::vector<int>{2, 0}));
    EXPECT_EQ(cards[1]->CardLevels.Value(), CardLevel::Locked);
    EXPECT_EQ(cards[1]->PlatinumLevels.Value(), 2);
    EXPECT_EQ(cards[2]->IngredientName, "Cows");
    EXPECT_EQ(CardData::createDatas(plots).size(), 3U);
}

TEST(CardDataTest, AnEventFarmUnlocksCropsButNotTheirCards) {
    const FarmTables tables;
    const auto cards = CardData::createDatas(PlotDatas("main"));
    CardData::UnlockInLocation(cards, PlotDatas("Island"));
    EXPECT_EQ(cards[2]->IngredientName, "Goats");
    EXPECT_EQ(cards[2]->CurrentCardLevel.Value(), CardLevel::Bronze);
    EXPECT_EQ(cards[2]->CardLevels.Value(), CardLevel::Locked);
    EXPECT_EQ(cards[0]->CurrentCardLevel.Value(), CardLevel::Locked);
}

} // namespace Quorvel::Tillwick
