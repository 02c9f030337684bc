/*
 * Checks the catalogs of upgrades that are built from the farm's tables, one bought with cash and
 * one with seeds. A catalog lists its items by price and also finds them by id, which is how saved
 * purchases are turned back into items. Faulty tables must stop the creation with an error.
 */
#include "Tillwick.Game/farm/upgrades/CashUpgradesFactory.h"
#include "Tillwick.Game/farm/upgrades/SeedUpgradesFactory.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Game/farm/FarmTables.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class UpgradesTest : public testing::Test {
protected:
    static std::vector<std::string> Ids(const UpgradeItems& items) {
        std::vector<std::string> ids;
        for (const auto& item : items)
            ids.push_back(item->id);
        return ids;
    }

    // The factories below take each other by reference in this order, so each must be declared
    // after the one it needs.
    FarmTables _tables;
    PlotDatasFactory _plotDatas;
    PlotUpgrades _plotUpgrades{_plotDatas};
    CashUpgradesFactory _cash{_plotUpgrades};
    SeedUpgradesFactory _seed{_plotDatas};
};

// Cows and goats share the economy row 2.
TEST_F(UpgradesTest, CatalogsListTheUpgradesOfAllPlotsCheapestFirst) {
    const auto cash = _cash.Create("main");
    EXPECT_EQ(Ids(cash->levels),
              (std::vector<std::string>{"player__8", "Cows_3", "Goats_3", "player__7", "Carrots_4"}));
    // Asking again for the same farm gives the same catalog.
    EXPECT_EQ(_cash.Create("main"), cash);
    const auto seed = _seed.Create("main");
    EXPECT_EQ(Ids(seed->levels), (std::vector<std::string>{"Cows_1", "Goats_1", "player_7"}));

    const auto& cows = **cash->IdToItem.Find("Cows_3");
    EXPECT_EQ(cows.price, 0.5);
    EXPECT_EQ(cows.booster, (Booster{BoosterType::cutPrice, 0.5F, BoosterCurrency::currencyCash}));
    EXPECT_FALSE(cows.isGlobal);
    EXPECT_EQ(cows.PlotKey(), "Plots.Cows");
    EXPECT_TRUE((*cash->IdToItem.Find("player__7"))->isGlobal);
    EXPECT_TRUE((*seed->IdToItem.Find("player_7"))->isGlobal);
    EXPECT_EQ((*seed->IdToItem.Find("player_7"))->booster.Currency, BoosterCurrency::currencySeeds);
}

TEST_F(UpgradesTest, SavedIdsAreReadAsTheCatalogsItems) {
    const auto cash = _cash.Create("main");
    // An unknown id and an entry that isn't a string are skipped without an error. The others keep
    // the order of the save, although the catalog lists Cows_3 before player__7.
    const auto items = cash->JSONToCashUpgrades(Kiln::Json::ParseSave(R"(["player__7","gone",5,"Cows_3"])"));
    EXPECT_EQ(Ids(items), (std::vector<std::string>{"player__7", "Cows_3"}));
    // The result holds the catalog's own item, not a copy.
    EXPECT_EQ(items[1], *cash->IdToItem.Find("Cows_3"));

    const auto seed = _seed.Create("main");
    const auto saved = Kiln::Json::ParseSave(R"(["gone","Cows_1"])");
    EXPECT_EQ(Ids(seed->JSONToSeedUpgrades(&saved)), (std::vector<std::string>{"Cows_1"}));
    // A save without any seed upgrades gives an empty list.
    EXPECT_TRUE(seed->JSONToSeedUpgrades(nullptr).empty());
}

TEST_F(UpgradesTest, TwoUpgradesWithOneIdAreAnError) {
    // Both rows have the id 7. An id has to lead to one item, so the catalog can't be built.
    _tables.Ship("cash_upgrades", "Id\n\n7\t1\tprofitX2\n7\t2\tprofitX3");
    EXPECT_THROW(_cash.Create("main"), Kiln::Error);
}

TEST_F(UpgradesTest, AMissingCellIsReportedWithItsTable) {
    // The row ends before its third cell. The fault is reported with the table's name as well as
    // thrown.
    _tables.Ship("cash_upgrades", "Id\n\n7\t1\n");
    std::string fault;
    const auto subscription =
        TSVParser::parser().Broken.Subscribe([&](const std::string& text) { fault = text; });
    EXPECT_THROW(_cash.Create("main"), Kiln::Error);
    EXPECT_TRUE(fault.starts_with("The table cash_upgrades.tsv can't be used: ")) << fault;
}

} // namespace Quorvel::Tillwick
