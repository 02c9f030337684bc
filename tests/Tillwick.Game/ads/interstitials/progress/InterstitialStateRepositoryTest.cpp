#include "Tillwick.Game/ads/interstitials/progress/InterstitialStateRepository.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Format.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgressCodec.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

#include <cstring>

namespace Quorvel::Tillwick {

static const std::string good = R"({"cycleIndex":8,"impressionsInCycle":1,"capForCycle":2,"cooldown":{)"
                                R"("startUtc":5,"durationSeconds":180},"adOnScreen":null,"lastAttempt":{)"
                                R"("attemptId":"a1","placement":"goalsReward","cycleIndex":8}})";

// The save keeps one record, which moves to the live campaign. Others are removed.
TEST(InterstitialStateRepositoryTest, TheNewestValidRecordMovesToTheLiveCampaign) {
    const Kiln::LogSink log;
    RunningGame game;
    auto& store = game.Get<CampaignProgressStore>();
    auto& repository = game.Get<InterstitialStateRepository>();
    const auto add = [&](const std::string& id, int createdUtc, const std::string& payload) {
        const auto entry = Kiln::Json::Parse(Kiln::Format(
            R"({{"frameworkId": "interstitialAds", "createdUtc": {0}, "terminal": false, "payload": {1}}})",
            createdUtc, payload));
        game.Get<PlayerData>().CampaignProgressById.Set(id, CampaignProgressJson::ReadEntry(id, entry));
    };
    store.PruneWhere([](const auto&) { return true; });
    EXPECT_FALSE(repository.Load().Progress);

    add("damaged", 3, "{}");
    EXPECT_TRUE(repository.Load().WasTombstoned);
    add("old", 1, good);
    add("new", 2, good);
    const auto progress = repository.Load().Progress;
    EXPECT_EQ(progress->CampaignId, "new");
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception,
                        "[Interstitial] kept saved state new, removed 2 duplicate(s): damaged, old"));

    const auto moved = repository.Save(progress, "live");
    EXPECT_EQ(moved->ImpressionsInCycle, 1);
    EXPECT_EQ(repository.Load().Progress, moved);
    EXPECT_FALSE(store.Contains("new"));
    EXPECT_EQ(repository.Save(moved, "\"quoted\""), moved);
    EXPECT_EQ(repository.Save(moved, ""), moved);
    EXPECT_TRUE(store.Contains("live"));
}

TEST(InterstitialProgressCodecTest, NamesTheInvalidField) {
    InterstitialProgressCodec codec;
    const auto read = [&](const std::string& json) {
        const auto payload = Kiln::Json::Parse(json);
        return codec.FromJSON("ads", {}, {}, &payload);
    };
    EXPECT_EQ(codec.ToJSON(*read(good)).Print(), good);

    const struct {
        const char *part, *mistake, *problem;
    } cases[] = {
        {"\"capForCycle\":2,", "", "'capForCycle': missing"},
        {"\"impressionsInCycle\":1", "\"impressionsInCycle\":3000000000",
         "'impressionsInCycle': 3000000000 is out of the int range"},
        {"\"startUtc\":5", "\"startUtc\":-5", "'startUtc': -5 is not a tick count"},
        {"\"adOnScreen\":null", "\"adOnScreen\":7", "'adOnScreen': not an object"},
        {"goalsReward", "GoalsReward", "'placement': 'GoalsReward' is not a AdPlacement"},
    };
    for (const auto& [part, mistake, problem] : cases)
        try {
            std::string bad = good;
            read(bad.replace(bad.find(part), std::strlen(part), mistake));
            ADD_FAILURE() << problem;
        } catch (const Kiln::FormatError& error) {
            EXPECT_EQ(error.what(), "[Interstitial] payload field " + std::string(problem) + ".");
        }
}

} // namespace Quorvel::Tillwick
