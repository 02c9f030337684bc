/*
 * Checks how the text of a save becomes a PlayerData and what is written back. Read parses the
 * text and passes it to JSONToBaseData, and the tests compare the resulting properties or the JSON
 * made from them again. They cover defaults, values of the wrong kind, the steps that older saves
 * are taken through by their SaveFileVersion, and event farms. SaveTables supplies the game
 * tables, which decide what a save may refer to.
 */
#include "Tillwick.Game/save/PlayerDataLoader.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/offers/OfferPlacement.h"
#include "Tillwick.Game/progression/research/TechTreeNodeProgress.h"
#include "Tillwick.Game/save/LateGameSave.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveServices.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

class PlayerDataLoaderTest : public Kiln::EngineTest {
protected:
    std::shared_ptr<PlayerData> Read(std::string_view json) const {
        // The cast gives null if the record is of another type, and the tests use the result
        // without asking.
        return std::dynamic_pointer_cast<PlayerData>(save.saveLoad.JSONToBaseData(Json::ParseSave(json)));
    }

    const Kiln::LogSink log;
    const SaveTables tables;
    SaveServices save{tables.settings};
};

TEST_F(PlayerDataLoaderTest, KeepsEveryFieldOfALateGame) {
    const auto saved = Json::ParseSave(lateGameSave);
    const auto player = Read(lateGameSave);
    const auto written = save.saveLoad.BaseDataToJSON(*player);
    const auto ofNewPlayer = save.saveLoad.BaseDataToJSON(*save.loader.Create());
    // Names the fields that the sample lacks, which the comparison of sizes below could not tell.
    for (const auto& [name, value] : written.Members())
        EXPECT_TRUE(saved.Find(name)) << "LateGameSave.h lacks " << name;
    // Has to stop the test on failure, as the loop below uses one index for both lists.
    ASSERT_EQ(written.Members().size(), saved.Members().size());
    for (std::size_t i = 0; i < saved.Members().size(); ++i) {
        const auto& [name, value] = saved.Members()[i];
        EXPECT_EQ(written.Members()[i].name, name);
        EXPECT_EQ(written.Members()[i].value.PrintSave(), value.PrintSave()) << name;
        // A field that is ignored on reading would come out with its default. So the sample has to
        // differ from a new player in each field, except for the versions, or the comparison above
        // would prove nothing.
        const auto* unused = ofNewPlayer.Find(name);
        if (!name.ends_with("Version"))
            EXPECT_FALSE(unused && unused->PrintSave() == value.PrintSave()) << name;
    }
    // Fields whose names differ from their keys.
    EXPECT_EQ(player->BirdTimestamp.Value(), 640341950000000010);
    EXPECT_EQ(player->DailyDoublesStacked.Value(), 34);
    EXPECT_EQ(player->DailyDoubleLifetimeProfitTarget.Value(), BigDouble(3500000));
    EXPECT_TRUE(log.Entries().empty());
}

TEST_F(PlayerDataLoaderTest, AnEmptySaveGivesANewPlayer) {
    const auto player = Read("{}");
    EXPECT_EQ(player->UnopenedNormalGachaBoxes.Value(), 5);
    EXPECT_EQ(player->PayDayTimer.Value(), -1);
    EXPECT_EQ(player->DurableSunBonusMultiplier.Value(), 1);
    EXPECT_EQ(player->PlayerGoalStep.Value(), -1);
    EXPECT_EQ(player->Level.Value(), 1);
    // Equal only because the test's clock stands still between reading and this line.
    EXPECT_EQ(player->LastHarvestTime, save.timeService.NowTicks());
    EXPECT_EQ(player->CardDatas.Size(), 3U);
    EXPECT_EQ(player->TechTreeNodeProgress.Size(), save.research->Size());
    EXPECT_EQ(player->EventStates.Size(), 1U);
}

TEST_F(PlayerDataLoaderTest, CountsThePurchasesOfOlderSavesOnce) {
    const auto purchases = [this](const char* json) {
        const auto player = Read(json);
        return std::pair(player->PurchasesMade.Value(), player->NoAds.HasNonNoAdsPurchase);
    };
    EXPECT_EQ(purchases(R"({"DeliveredTransactionIds":["a","b"]})"), std::pair(2, true));
    // A save that has NoAds already went through the counting, so its two transactions aren't
    // counted again.
    EXPECT_EQ(purchases(R"({"DeliveredTransactionIds":["a","b"],"NoAds":{}})"), std::pair(0, false));
    EXPECT_EQ(purchases("{}"), std::pair(0, false));
}

TEST_F(PlayerDataLoaderTest, NearlyWholeAmountsOfOlderSavesAreRounded) {
    // Remainders of floating-point arithmetic go to the nearest whole number: the first to 0, the
    // second to 10.
    const auto player = Read(R"({"ResearchTokens":"1.77635683940025E-15","Gems":"9.999999999999998"})");
    EXPECT_EQ(player->ResearchTokens.Value(), BigDouble::ZERO);
    EXPECT_EQ(player->Gems.Value(), 10);
}

TEST_F(PlayerDataLoaderTest, AnInvalidValueAffectsNoOtherKey) {
    // Whether text or a number is valid depends on the key: Level as text and
    // UnopenedNormalGachaBoxes as a number both fall back to their defaults, 1 and 5, while Money
    // is read from text.
    const auto player = Read(R"({"PlayerId":5,"LastSaved":"640341930000000001","Level":"7","Gems":7,
        "UnopenedNormalGachaBoxes":7,"FarmState":[1],"CardData":"x","CashUpgradeItems":{"a":1},
        "PlayerGoalStates":{"one":{}},"DefaultCropOverride":{"x":"Goats"},"LastFreeDailyShoeboxTime":-5,
        "OffersShown":["afterFirstSun","gone","2"],"EventStates":"x","Features":3,"Money":"12",
        "PrestigePoints":"NaN","ResearchTokens":"Infinity","InstallTime":-5,"LastPurchaseTicks":4000000000000000000,
        "TechTreeNodeProgress":{"soil":2147483647}})");
    EXPECT_EQ(player->LastSaved.Value(), 640341930000000001); // older versions saved it as text
    EXPECT_EQ(player->Level.Value(), 1);
    EXPECT_EQ(player->UnopenedNormalGachaBoxes.Value(), 5);
    EXPECT_EQ(player->FarmState.Size(), 0U);
    EXPECT_EQ(player->CardDatas.Size(), 3U);
    // An offer may be given by name or by number, so "2" is kept as afterPlotNineHarvest and just
    // the unknown "gone" is dropped.
    EXPECT_EQ(player->OffersShown,
              (std::vector{OfferPlacement::afterFirstSun, OfferPlacement::afterPlotNineHarvest}));
    EXPECT_EQ(player->Money.Value(), BigDouble(12));
    EXPECT_EQ(player->PrestigePoints.Value(), BigDouble::ZERO);
    EXPECT_EQ(player->ResearchTokens.Value(), BigDouble::ZERO);
    // One more level on top of the largest int would overflow, so the loaded level has to stay
    // below it.
    EXPECT_LT((*player->TechTreeNodeProgress.Find("soil"))->Level.Value(), 2147483647)
        << "the player may buy one more";
    EXPECT_EQ(player->InstallTime, 0);
    // Times out of range are cut to the nearest valid one: -5 became 0 above, and this one the
    // largest time.
    EXPECT_EQ(player->LastPurchaseTicks, Kiln::DateTime::maxTicks);
}

TEST_F(PlayerDataLoaderTest, BringsTheTutorialOfOlderSavesUpToDate) {
    struct Case {
        std::string json;
        int step;
        int level;
        float experience;
    };
    // In version 43, step 3 and those after it move up by two, so 3 becomes 5 and 11 becomes 13,
    // while 2 stays. A save of version 44 at step 3 goes back to 2, because planting mode is
    // closed after loading. For the same reason step 4 of version 46 counts as completed, which
    // adds 50 to the experience.
    const Case cases[] = {
        {R"("SaveFileVersion":43,"PlayerGoalStep":"2","Level":2)", 2, 2, 600},
        {R"("SaveFileVersion":43,"PlayerGoalStep":"3","Level":2)", 5, 2, 600},
        {R"("SaveFileVersion":43,"PlayerGoalStep":"11","Level":2)", 13, 2, 600},
        {R"("SaveFileVersion":43,"PlayerGoalStep":"20","Level":2)", 20, 2, 600},
        {R"("SaveFileVersion":44,"PlayerGoalStep":"3","Level":2)", 2, 2, 600}, // closed while planting
        {R"("SaveFileVersion":46,"PlayerGoalStep":"4","Level":2)", 5, 2, 650},
        // A missing level follows from the step, and so does the experience once the first step is completed.
        // An invalid level is replaced too, but the experience stays.
        {R"("SaveFileVersion":46,"PlayerGoalStep":"-1")", -1, 1, 600},
        {R"("SaveFileVersion":46,"PlayerGoalStep":"6")", 6, 3, 210},
        {R"("SaveFileVersion":46,"PlayerGoalStep":"13")", 13, 4, 910},
        {R"("SaveFileVersion":46,"PlayerGoalStep":"6","Level":"9")", 6, 3, 600},
        {R"("SaveFileVersion":46,"PlayerGoalStep":"7")", 7, 1, 280}, // a step that the table lacks
    };
    for (const auto& [json, step, level, experience] : cases) {
        // Each case starts with 600, so an expected 600 means that the experience was left alone.
        const auto player = Read("{\"Experience\":600," + json + "}");
        EXPECT_EQ(player->PlayerGoalStep.Value(), step) << json;
        EXPECT_EQ(player->Level.Value(), level) << json;
        EXPECT_EQ(player->Experience.Value(), experience) << json;
    }
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, "Legacy PlayerGoalStep 20 is out of range; kept unchanged"));
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, "No level belongs to step 7"));
}

// The key of an event farm consists of its start date and the name under which its tables are
// found, as in events/Island/goals.
static const std::string island = "2030-02-20|Island";

TEST_F(PlayerDataLoaderTest, TheMainFarmSharesThePlayersProperties) {
    const auto player = Read(lateGameSave);
    // Refers to the object that the map's shared pointer owns. It stays valid through fillBaseData
    // below only because the farm is filled again and not replaced, which the last line checks.
    auto& farm = **player->EventStates.Find("main");
    farm.Money.Set(BigDouble(5));
    player->DailyDoublesStacked.Set(1);
    EXPECT_EQ(player->Money.Value(), BigDouble(5));
    EXPECT_EQ(farm.DailyDoublesStacked.Value(), 1);
    // Lists are changed in place, because others share them.
    save.loader.fillBaseData(Json::ParseSave(R"({"CurrentPlotNames":["Cows"],"FarmState":{"Cows":{}}})"),
                             *player);
    EXPECT_EQ(farm.CurrentPlotNames.Items(), std::vector<std::string>{"Cows"});
    EXPECT_EQ(farm.FarmState.Size(), 1U);
    // The new text has no AdsWatched, so the list is emptied rather than keeping what the first
    // save held.
    EXPECT_EQ(farm.AdsWatched.Size(), 0U);
    EXPECT_EQ(player->EventStates.Items().front().second.get(), &farm);
}

TEST_F(PlayerDataLoaderTest, KeepsGoalsAndPurchasesThatTheEventStillHas) {
    const auto player = Read("{\"SaveFileVersion\":43,\"EventStates\":{\"" + island + R"(":{
        "PlayerGoalStep":3,"Purchases":[{"Id":"speed","PurchasedAmount":2},{"Id":"gone","PurchasedAmount":1}],
        "GoalStates":[{"Id":"unlockPlotX2addToGemsX5"},{"Id":"gone"}]}}})");
    const auto& farm = **player->EventStates.Find(island);
    // The move by two steps for version 43 applies to event farms as well.
    EXPECT_EQ(farm.PlayerGoalStep.Value(), 5);
    EXPECT_EQ(farm.GoalStates.size(), 1U);
    // The unknown "gone" is dropped, and the table's "vip", which the save lacks, is added behind
    // "speed".
    ASSERT_EQ(farm.Purchases.size(), 2U);
    EXPECT_EQ(farm.Purchases[0]->PurchasedAmount.Value(), 2);
    EXPECT_EQ(farm.Purchases[1]->ItemData->ID, "vip");
}

TEST_F(PlayerDataLoaderTest, AFarmOutlivesItsEventWhileItsRewardsWait) {
    const auto farm = [](const char* id, const char* amount, const char* claimed) {
        return "\"" + std::string(id) + R"(":{"HasParticipated":true,"LastSaved":5,"RewardsClaimed":)" +
               claimed +
               R"(,"GoalStates":[{"Id":"unlockPlotX2addToGemsX5","TargetAmount":"2","CurrentAmount":")" +
               amount + "\"}]}";
    };
    const auto player =
        Read("{\"EventStates\":{" + farm("2029-01-01|Island", "2", "false") + "," +
             farm("2029-01-02|Island", "2", "true") + "," + farm("2029-01-03|Island", "1", "false") + ",\"" +
             island + "\":{\"HasSeen\":true}}}");
    // These are main, the island farm and the first of the three from 2029. The second has its
    // rewards claimed, and the third has reached just 1 of the 2 that its goal asks for.
    ASSERT_EQ(player->EventStates.Size(), 3U);
    const auto& waiting = **player->EventStates.Find("2029-01-01|Island");
    EXPECT_TRUE(waiting.HasRewardsWaiting());
    // The location comes from the event's tables and differs from the name in the key, while the
    // start date is taken from the key itself.
    EXPECT_EQ(waiting.Config->Location, "Sea");
    EXPECT_EQ(waiting.Config->StartDate, Kiln::DateTime(2029, 1, 1));
    // A farm that was only seen has no last save.
    EXPECT_EQ((*player->EventStates.Find(island))->LastSaved.Value(), 0);
}

TEST_F(PlayerDataLoaderTest, AnUnreadableEventFarmIsSavedUnchanged) {
    const std::string farms =
        "{\"" + island + R"(":{"HasSeen":true,"Money":"5","SeedUpgradeItems":["Cows_1"]}})";
    for (const std::string table :
         {"event_shop_items", "events/Island/seedUpgrades", "events/Island/goals"}) {
        // New tables in each round, so that one table at a time is broken.
        const SaveTables broken;
        broken.Ship(table, "Id\n\nnothing\n");
        const SaveServices services(broken.settings);
        // Cutting off the opening brace lets a farm of an unknown event go in front. That one is
        // dropped, as the expected text shows.
        const auto player = services.saveLoad.JSONToBaseData(Json::ParseSave(
            R"({"EventStates":{"1999-01-01|Gone":{"HasSeen":true},)" + farms.substr(1) + "}"));
        const auto onMap = std::make_shared<EventState>(services.events->front());
        onMap->HasSeen.Set(true);
        // The running game may put a fresh state under the same key. The saved text has to win
        // over it, or the coins and upgrades would be lost.
        dynamic_cast<PlayerData&>(*player).EventStates.Set(island, onMap);
        EXPECT_EQ(services.saveLoad.BaseDataToJSON(*player).Find("EventStates")->PrintSave(), farms) << table;
    }
}

} // namespace Quorvel::Tillwick
