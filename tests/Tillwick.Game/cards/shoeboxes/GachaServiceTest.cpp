#include "Tillwick.Game/cards/shoeboxes/GachaService.h"

#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/FarmTest.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;

// The farm's crops are carrots, goats and cows. Boxes don't bring cows at first.
class GachaServiceTest : public FarmTest {
protected:
    CardData& Card(const char* crop) const { return *CardData::Of(Player().CardDatas, crop); }
    void GivePieces(const char* crop, int count) {
        for (int i = 0; i < count; ++i)
            gacha.GivePieceToCrop(crop, true);
    }
    std::vector<std::string> DrawnCrops() const {
        std::vector<std::string> names;
        for (const auto& crop : gacha.AvailablePlotWeights())
            names.push_back(crop.value);
        return names;
    }

    GachaService gacha{Game(), farm.saves->crops};
};

TEST_F(GachaServiceTest, ACompletedPictureRaisesTheCardsLevelAndBonus) {
    const auto& card = Card("Goats");
    GivePieces("Goats", 3);
    EXPECT_EQ(Player().FarmState.Find("Goats"), nullptr);
    GivePieces("Goats", 1);
    EXPECT_EQ(card.CardLevels.Value(), CardLevel::Bronze);
    EXPECT_TRUE(card.UnlockedPieces.Empty());
    EXPECT_EQ(gacha.BonusPercentage(card), 0);
    EXPECT_NE(Player().FarmState.Find("Goats"), nullptr);
    EXPECT_THAT(Player().NonDefaultPlotsDiscoveredThisSeason, ElementsAre("Goats"));
    EXPECT_EQ(gacha.CurrentLevelIngredients.Value(), 1);

    GivePieces("Goats", 4);
    EXPECT_EQ(gacha.BonusPercentage(card), 100);
    GivePieces("Goats", 9 + 9 + 16);
    EXPECT_EQ(card.CardLevels.Value(), CardLevel::Platinum);
    EXPECT_EQ(gacha.BonusPercentage(card), 20000);
    GivePieces("Goats", 16);
    EXPECT_EQ(card.PlatinumLevels.Value(), 2);
    EXPECT_TRUE(card.UnlockedPieces.Empty());
    EXPECT_EQ(gacha.BonusPercentage(card), 80000);
    EXPECT_EQ(gacha.CurrentPlatinumLevel.Value(), 0); // the level of the lowest card
}

TEST_F(GachaServiceTest, ABoxIsUsedUpOnlyIfItGivesAPiece) {
    std::vector<std::string> told;
    const auto opening = gacha.ShoeboxOpened.Subscribe([&](const ShoeboxOpening& box) {
        const auto& pieces = Card(box.Piece.IngredientName.c_str()).UnlockedPieces;
        EXPECT_TRUE(pieces.Contains(box.Piece.Position));
        told.push_back(std::to_string(static_cast<int>(box.Type)) + "/" + std::to_string(box.UnopenedBefore));
    });
    const auto spending = Game().Funds.Spend.Subscribe([&](const FundsSpent& spent) {
        EXPECT_EQ(spent.c, CurrencyType::Gacha);
        told.push_back(spent.spendType + "/" + spent.spendDetail);
    });
    auto& boxes = Player().UnopenedNormalGachaBoxes;
    boxes.Set(1);
    for (int i = 0; i < 2; ++i)
        gacha.OpenGachaBox();
    EXPECT_EQ(boxes.Value(), 0);
    gacha.OpenCoinShoebox();
    farm.settings.PieceWeightCommon = 0; // leaves only golden boxes with something to draw
    EXPECT_TRUE(gacha.BuyUniquePiece());
    EXPECT_THAT(told, ElementsAre("OpenGacha/UnopenedNormalGachaBoxes", "0/1", "1/0", "OpenGacha/UniquePiece",
                                  "2/0"));

    // With nothing to draw, the box is kept.
    boxes.Set(1);
    gacha.OpenGachaBox();
    EXPECT_FALSE(gacha.HasPieces());
    EXPECT_EQ(boxes.Value(), 1);
}

TEST_F(GachaServiceTest, LockedCropsAreDrawnOnlyIfThePlayerHasAPiece) {
    EXPECT_THAT(DrawnCrops(), ElementsAre("Carrots", "Goats"));
    GivePieces("Cows", 1);
    farm.Leave(1);
    EXPECT_THAT(DrawnCrops(), ElementsAre("Carrots", "Cows", "Goats"));
}

TEST_F(GachaServiceTest, PiecesAreNewUnlessTheSettingsAllowDuplicates) {
    Card("Goats").UnlockedPieces.Add(1);
    int duplicates = 0;
    const auto counting = gacha.DuplicatePieces.Subscribe([&](const UnlockPiece&) { ++duplicates; });
    for (int i = 0; i < 100; ++i)
        EXPECT_NE(gacha.RandomizePiece(false, "Goats")->Position, 1);
    farm.settings.GachaAlwaysFits = false;
    for (int i = 0; i < 1000 && duplicates == 0; ++i)
        gacha.GivePieceToCrop("Goats", false);
    EXPECT_EQ(duplicates, 1);
}

} // namespace Quorvel::Tillwick
