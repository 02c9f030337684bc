#include "Tillwick.Game/save/sessions/SessionService.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Analytics/local/LocalAppsFlyer.h"
#include "Tillwick.Analytics/local/PartnerReports.h"
#include "Tillwick.Core/data/PassThroughtEncryptor.h"
#include "Tillwick.Core/player/AccountManager.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/config/TestTables.h"
#include "Tillwick.General.Consent/cmp/LocalConsentPlatform.h"

namespace Quorvel::Tillwick {

struct NotedEvents : GameAnalytics {
    void TrackEvent(const std::string& name, const EventParameters& parameters) override {
        std::string text = name;
        for (const auto& [_, value] : parameters)
            text += " " + value;
        events.push_back(text);
    }
    std::vector<std::string> events;
};

class SessionServiceTest : public Kiln::EngineTest {
protected:
    SessionServiceTest() {
        player.LastSaved.Set(clock.NowTicks());
        sessions.Init();
        Frame(2);
    }
    // Saves, leaves the game for this many seconds, and saves again at once.
    void Leave(double seconds) {
        engine.SetPaused(true);
        player.LastSaved.Set(clock.NowTicks());
        player.LastSavedBy = "pause";
        time.Advance(seconds);
        engine.SetPaused(false);
        player.LastSaved.Set(clock.NowTicks());
        player.LastSavedBy = "offer";
        Frame(2);
    }

    const TestTables tables;
    const PassThroughtEncryptor encryptor;
    UnbiasedTimeService clock{encryptor};
    BaseData player{clock.NowTicks()};
    AccountManager accounts{nullptr, player};
    NotedEvents analytics;
    PartnerReports reports;
    LocalConsentPlatform platform;
    LocalAppsFlyer attribution{reports, platform};
    SessionService sessions{analytics, attribution,
                            accounts,  player,
                            clock,     Kiln::Named<Kiln::SceneObject, "Root">(engine.world.Make("Root"))};
};

TEST_F(SessionServiceTest, ASessionBeginsTenMinutesAfterTheLastSave) {
    EXPECT_EQ(player.SessionNumber.Value(), 0);
    EXPECT_EQ(std::exchange(analytics.events, {}),
              (std::vector<std::string>{"New_User", "Retained_Day 0 0 0"}));
    Play(120);
    Leave(599);
    EXPECT_EQ(player.SessionNumber.Value(), 0);
    Leave(601);
    EXPECT_EQ(player.SessionNumber.Value(), 1);
    EXPECT_EQ(player.MinutesInGame, 11); // the session continued during the short absence
    Leave(29 * 3600 + 1);
    EXPECT_EQ(analytics.events, std::vector<std::string>{"Retained_Day 1 5 1"});
    EXPECT_EQ(sessions.TicksSinceLastSave() / Kiln::ticksPerHour, 29);
    EXPECT_EQ(player.LeftBy, "pause");
}

TEST_F(SessionServiceTest, CorrectingTheClockDoesNotLengthenTheSession) {
    Play(61);
    time.ShiftClock(3 * 86400);
    Play(60);
    EXPECT_EQ(player.MinutesPlayed(clock.NowTicks()), 2);
    time.ShiftClock(-3 * 86400); // takes effect at the next pause
    Leave(601);
    EXPECT_EQ(player.MinutesInGame, 2);
}

TEST_F(SessionServiceTest, TheBeaconSessionSurvivesHalfAnHourAway) {
    const auto id = sessions.BeaconSessionId.Value();
    Leave(29 * 60);
    EXPECT_EQ(sessions.BeaconSessionId.Value(), id);
    Leave(31 * 60);
    EXPECT_NE(sessions.BeaconSessionId.Value(), id);
}

} // namespace Quorvel::Tillwick
