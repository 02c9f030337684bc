#include "Kiln/base/Text.h"
#include "Kiln/json/Json.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Game/ads/interstitials/InterstitialCoordinator.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Max/LocalAdNetwork.h"
#include "Tillwick.Max/TestAd.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;

// Reads what the whole game reports to the analytics partner.
class ReportsTest : public testing::Test {
protected:
    // Returns the new events whose names begin like this. Skips all others.
    std::vector<Kiln::Json> TakeEvents(const std::string& beginning) {
        std::vector<Kiln::Json> events;
        const auto lines =
            Kiln::Split(Kiln::ReadFile(Kiln::ApplicationFacts::Current().dataPath + "/reports.jsonl"), '\n');
        for (; _linesRead < lines.size() - 1; ++_linesRead) {
            const auto line = Kiln::Json::Parse(lines[_linesRead]);
            if (line.Find("partner")->Text() == "Firebase" &&
                line.Find("call")->Text().starts_with(beginning))
                events.push_back(line);
        }
        return events;
    }
    // Like TakeEvents, but returns only the name and one parameter of each event.
    std::vector<std::string> Take(const std::string& beginning, const char* parameter) {
        std::vector<std::string> texts;
        for (const auto& event : TakeEvents(beginning))
            texts.push_back(event.Find("call")->Text() + " " +
                            event.Find("parameters")->Find(parameter)->Text());
        return texts;
    }
    void WatchAd(double seconds) {
        game.Get<IAdService>().ShowAd(AdPlacement::silo);
        game.Wait(seconds);
        game.phone.engine.world.FindComponent<TestAd>()->Close();
        game.Wait(1);
    }

    RunningGame game;

private:
    std::size_t _linesRead = 0;
};

TEST_F(ReportsTest, AdsAreCountedAndThenReported) {
    auto& player = game.Get<PlayerData>();
    WatchAd(6);
    EXPECT_THAT(Take("Ad_", "Ads_Lifetime"), ElementsAre("Ad_Started 0", "Ad_Closed 0", "Ad_Watched 1"));
    EXPECT_EQ(player.AdsInHarvest + player.AdsInSession, 2);
    EXPECT_EQ(player.AdsWatched[0]->placement, AdPlacement::silo);

    game.Get<LocalAdNetwork>().Trouble = AdTrouble::ClosesEarly;
    WatchAd(1);
    EXPECT_THAT(Take("Ad_", "Result"), ElementsAre("Ad_Started None", "Ad_Closed None", "Ad_Failed Skipped"));
    EXPECT_EQ(player.AdsInLifetime, 1);
}

TEST_F(ReportsTest, UnknownRevenueIsNotReported) {
    for (const double revenue : {-1.0, 0.25}) {
        const AdInfo ad{.Revenue = revenue};
        game.Get<InterstitialCoordinator>().OnInterstitialImpression({"ad", AdPlacement::harvestResults, ad});
        game.Get<IMaxSdkAdapter>().OnRewardedAdRevenuePaid.Publish({"ad", ad});
    }
    EXPECT_EQ(TakeEvents("ad_impression").size(), 2);
}

TEST_F(ReportsTest, AHarvestReportsTheSeasonThatItEnds) {
    auto& farm = game.Get<GameService>();
    farm.Funds.GainFunds(BigDouble::create(5, 14), CurrencyType::Coin, "", "");
    EXPECT_THAT(Take("New_LTE_Digit", "Lifetime_Earnings"), ElementsAre("New_LTE_Digit 14"));
    farm.Player.TapsInHarvest = 7;
    game.Wait(120);
    game.Get<Prestige>().DoPrestige();
    game.Wait(10);
    const auto events = TakeEvents("Harvest_Done");
    ASSERT_EQ(events.size(), 1U);
    std::vector<std::string> names;
    for (const auto& [name, _] : events[0].Find("parameters")->Members())
        names.push_back(name);
    EXPECT_EQ(Kiln::Join(names, " "),
              "GainedSeedsNumerator GainedSeedsExponent Harvest_Taps Minutes_In_Harvest Ads_Harvest "
              "Most_Plots_Unlocked Player_Level Session_Number FTUE_Stage Cumulative_Seeds "
              "Minutes_In_Lifetime Minutes_In_Session Current_Gems Ads_Lifetime Lifetime_Earnings "
              "Cumulative_Gems Ads_Session Harvests_Done EventType");
    EXPECT_EQ(events[0].Find("parameters")->Find("Harvest_Taps")->Text(), "7");
    EXPECT_EQ(events[0].Find("parameters")->Find("Minutes_In_Harvest")->Text(), "2");
}

TEST_F(ReportsTest, EachSessionIsReportedToAttributionOnce) {
    const auto starts = [] {
        const auto path = Kiln::ApplicationFacts::Current().dataPath + "/reports.jsonl";
        return std::ranges::count_if(Kiln::Split(Kiln::ReadFile(path), '\n'), [](const auto& line) {
            return line.find(R"("AppsFlyer","call":"start")") != std::string::npos;
        });
    };
    for (const int sessions : {1, 2, 3}) {
        EXPECT_EQ(starts(), sessions);
        game.Get<GameService>().ReloadMain(); // as after a harvest
        game.Wait(8);
        EXPECT_EQ(starts(), sessions);
        game.phone.engine.SetPaused(true);
        game.time.Advance(4000);
        game.phone.engine.SetPaused(false);
        game.Wait(1);
    }
}

TEST(DamagedSaveReportTest, ReportsWaitForConsent) {
    const RunningGame game([] {
        for (const auto* name : {SaveLoad::SAVE_FILE, SaveLoad::BAK_FILE})
            Kiln::WriteFileWhole(SaveLoad::GetPersistentDataPath() + name, "garbled");
    });
    const auto reports = Kiln::ReadFile(Kiln::ApplicationFacts::Current().dataPath + "/reports.jsonl");
    EXPECT_THAT(reports, testing::ContainsRegex(R"("load_failure".*"backup":"False")"));
    EXPECT_THAT(reports, testing::ContainsRegex(R"("load_failure".*"backup":"True")"));
}

} // namespace Quorvel::Tillwick
