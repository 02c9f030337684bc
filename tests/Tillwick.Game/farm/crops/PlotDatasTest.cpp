#include "Tillwick.Game/farm/crops/PlotDatasFactory.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Game/farm/FarmTables.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class PlotDatasTest : public testing::Test {
protected:
    FarmTables _tables;
    PlotDatasFactory _factory;
};

TEST_F(PlotDatasTest, CropsHaveThePricesOfTheirRow) {
    const auto plots = _factory.Create("main");
    EXPECT_EQ(_factory.Create("main"), plots);
    ASSERT_EQ(plots->NameToData.Size(), 3U);
    EXPECT_EQ(plots->NameToData.begin()->first, "Carrots");

    const auto& cows = **plots->NameToData.Find("Cows");
    EXPECT_EQ(cows.FarmPosition, 2);
    EXPECT_EQ(cows.Rarity, PlotRarity::rare);
    EXPECT_TRUE(cows.GachaLocked);
    EXPECT_EQ(cows.Economy->IngredientUnlockPrice, 60);
    EXPECT_EQ(cows.Economy->IngredientPriceMultiplier, 1.25F);
    EXPECT_EQ(cows.Economy->MilestonedProductionTime(10), 3);
    EXPECT_EQ(plots->PlotPositions, (std::vector<Kiln::Vector3>{{-3, 3, 0}, {0, 3.5F, 0}}));

    const auto& carrots = *(*plots->NameToData.Find("Carrots"))->Economy; // its cells are empty
    EXPECT_EQ(carrots.IngredientInitialPrice, 1);
    EXPECT_EQ(carrots.IngredientInitialTime, 1);
}

TEST_F(PlotDatasTest, ThePlayersChoiceBecomesTheDefaultCrop) {
    const auto plots = _factory.Create("main");
    EXPECT_EQ(plots->getPlotNamesForPosition(2), (std::vector<std::string>{"Cows", "Goats"}));
    EXPECT_TRUE(plots->getPlotNamesForPosition(7).empty());
    EXPECT_EQ(plots->getDefaultPlotNameForPosition(2), "Cows");
    EXPECT_EQ(plots->getDefaultPlotNameForPosition(10), "Carrots");
    EXPECT_TRUE(plots->isDefaultPlot("Cows"));

    plots->DefaultCropOverride.emplace().Set(2, "Goats");
    EXPECT_EQ(plots->getDefaultPlotNameForPosition(2), "Goats");
    EXPECT_TRUE(plots->isDefaultPlot("Goats"));
    EXPECT_FALSE(plots->isDefaultPlot("Cows"));
}

// The event has prices of its own but grows the crops of the main farm.
TEST_F(PlotDatasTest, AnEventWithoutCropsHasThoseOfTheMainFarm) {
    const auto main = _factory.Create("main");
    const auto island = _factory.Create("Island");
    EXPECT_EQ((*island->NameToData.Find("Cows"))->Economy->IngredientUnlockPrice, 7);
    EXPECT_EQ((*main->NameToData.Find("Cows"))->Economy->IngredientUnlockPrice, 60);
    EXPECT_EQ(island->UnlockedInLocation, (std::vector<std::string>{"Goats"}));
    EXPECT_TRUE(main->UnlockedInLocation.empty());
}

TEST_F(PlotDatasTest, AnEventsOwnCropsLookAsOnTheMainFarm) {
    _tables.Ship("events/Island/crops",
                 "Name\tEconomy\tPosition\tRarity\nGoats\t2\t2\trare\nCows\t1\t2\trare");
    const PlotDatas island("Island");
    EXPECT_EQ(island.getDefaultPlotNameForPosition(2), "Cows");
    EXPECT_EQ((*island.NameToData.Find("Cows"))->Bed, "Animals");
}

TEST_F(PlotDatasTest, ADamagedTableIsAnError) {
    const struct {
        const char* table;
        const char* text;
    } cases[] = {{"crops", "Name\nCarrots\t1\t1\tcommon\nCarrots\t1\t1\tcommon"},
                 {"crops", "Name\nCarrots\t3\t1\tcommon"},
                 {"crops", "Name\nCarrots\t0\t1\tcommon"},
                 {"crops", "Name\nCarrots\t1\t1\tCommon"},
                 {"ingredients", "Id\n3\t1\t1\t1\t1\t1"},
                 {"plot_positions", "X\n1\t2"}};
    for (const auto& [table, text] : cases) {
        FarmTables tables;
        tables.Ship(table, text);
        EXPECT_THROW(PlotDatas("main"), Kiln::Error) << text;
    }
}

} // namespace Quorvel::Tillwick
