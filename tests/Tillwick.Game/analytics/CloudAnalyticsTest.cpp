#include "Tillwick.Game/analytics/CloudAnalytics.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Analytics/local/LocalFirebase.h"
#include "Tillwick.Analytics/local/PartnerReports.h"
#include "Tillwick.Core/data/PassThroughtEncryptor.h"
#include "Tillwick.Core/data/QVPlayerPrefs.h"
#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/config/TestTables.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using testing::ElementsAre;

class CloudAnalyticsTest : public Kiln::EngineTest {
protected:
    // Records each event with the value of one parameter.
    struct Farm : GameAnalytics {
        void TrackEvent(const std::string& name, const EventParameters& parameters) override {
            const auto found = std::ranges::find(parameters, watched, &EventParameter::first);
            events.push_back(name + " " + found->second);
        }
        std::string watched;
        std::vector<std::string> events;
    };

    struct : ICloudAuthService {
        std::string PlayerId() const override { return ""; }
        std::string PublicPlayerId() const override { return ""; }
    } account;
    const TestTables tables;
    const PassThroughtEncryptor encryptor;
    UnbiasedTimeService clock{encryptor};
    Kiln::PreferencesStore store{Kiln::ApplicationFacts::Current().dataPath + "/preferences"};
    QVPlayerPrefs preferences{store};
    PartnerReports reports;
    LocalFirebase partner{reports};
    SceneServiceProvider<GameAnalytics> provider;
    Farm farm;
};

TEST_F(CloudAnalyticsTest, EarlyEventsAreReportedAfterTheFarmHasLoaded) {
    CloudAnalytics cloud(partner, account, clock, preferences, provider);
    farm.watched = "Context";
    const auto meet = [&] { cloud.ReportConflictShown(3, 5, 1, ConflictContext::FirstLaunchDeferred); };
    meet();
    meet();
    EXPECT_THAT(farm.events, ElementsAre());
    provider.Set(farm);
    EXPECT_THAT(farm.events, ElementsAre()); // not before the session has begun
    Frame(2);
    EXPECT_THAT(std::exchange(farm.events, {}), ElementsAre("Progress_Conflict_Shown first_launch_deferred",
                                                            "Progress_Conflict_Shown in_session_reconnect"));
    provider.Clear();
    farm.watched = "Restored_Player_Level";
    for (int level = 1; level <= 70; ++level)
        cloud.ReportProgressRestored(level, 0, 0);
    provider.Set(farm);
    Frame(2);
    EXPECT_EQ(farm.events.size(), 64U);
    EXPECT_EQ(farm.events[0], "Cloud_Progress_Restored 7");
}

TEST_F(CloudAnalyticsTest, FailuresReportTheTimeSinceTheLastSuccess) {
    CloudAnalytics cloud(partner, account, clock, preferences, provider);
    provider.Set(farm);
    farm.watched = "Mins_Since_Last_Success";
    cloud.ReportSaveFailed(SyncReason::AppFocus, SaveErrorType::Offline); // this reason isn't reported
    cloud.ReportSaveFailed(SyncReason::InAppPurchase, SaveErrorType::Offline);
    cloud.MarkSaveSucceeded();
    Play(150);
    cloud.ReportSaveFailed(SyncReason::BootLoadFirstLaunch, SaveErrorType::ServerError);
    EXPECT_THAT(farm.events, ElementsAre("Cloud_Save_Failed -1", "Cloud_Save_Failed 2"));
}

} // namespace Quorvel::Tillwick
