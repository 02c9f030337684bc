#include "Quorvel.Kestrun/core/SessionManager.h"

#include "Kiln/base/Log.h"
#include "Quorvel.Kestrun/SdkTest.h"

namespace Quorvel::Kestrun {

using State = SessionManager::SessionState;

// A session that expires in ten seconds.
class SessionManagerTest : public SdkTest {
protected:
    void Begin() {
        sdk = StartSession();
        firstToken = Info().Token;
        time.Advance(3590);
        Play(1);
        calls.clear();
    }
    static KestrunSessionInfo Info() { return KestrunSDK::SessionInfo().Value(); }
    static State CurrentState() { return *Info().State; }
    std::vector<std::string> Events() { return std::exchange(calls, {}); }

    std::shared_ptr<KestrunSDK> sdk;
    std::string firstToken;
};

TEST_F(SessionManagerTest, RenewsTheTokenWhenItIsDueWhateverTheDevicesClockSays) {
    Begin();
    EXPECT_EQ(Info().Token, firstToken);
    time.ShiftClock(-24 * 3600);
    Play(15);
    EXPECT_EQ(Events(), (std::vector<std::string>{"SessionExpired", "SessionExtended"}));
    EXPECT_TRUE(Info().IsLoggedIn);
    EXPECT_NE(Info().Token, firstToken);
    EXPECT_GT(*Info().SessionExpirationTime, engine.clock.LocalNow());
}

TEST_F(SessionManagerTest, WaitsForTheNetwork) {
    Begin();
    isOnline = false;
    Play(30);
    EXPECT_EQ(Events(), std::vector<std::string>{"SessionExpired"});
    EXPECT_EQ(CurrentState(), State::Reconnecting);
    EXPECT_FALSE(Info().IsLoggedIn);

    isOnline = true;
    backend.Tell("silent"); // the network is back, the backend is not
    Play(30);
    EXPECT_EQ(CurrentState(), State::Reconnecting);
    backend.Tell("well");
    Play(30);
    EXPECT_EQ(Events(), std::vector<std::string>{"SessionExtended"});
    EXPECT_EQ(CurrentState(), State::Active);
}

TEST_F(SessionManagerTest, ReportsTheEndOfTheGracePeriodRepeatedly) {
    Begin();
    isOnline = false;
    Play(15);
    Events();
    time.Advance(120);
    Play(9);
    EXPECT_EQ(Events(), (std::vector<std::string>{"SessionGracePeriodOver", "SessionGracePeriodOver"}));
    isOnline = true;
    Play(30);
    EXPECT_EQ(CurrentState(), State::Reconnecting);
}

TEST_F(SessionManagerTest, ASessionEndsWhenItCannotBeRenewed) {
    for (const auto& [trouble, event] :
         std::map<std::string, std::string>{{"status 500", "SessionExtendFailed"},
                                            {"garbage", "SessionExtendFailed"},
                                            {"deleted", "AccountDeleted"}}) {
        Begin();
        backend.Tell(trouble);
        Play(30);
        EXPECT_EQ(Events(), (std::vector<std::string>{"SessionExpired", event})) << trouble;
        EXPECT_EQ(CurrentState(), State::Inactive) << trouble;
        backend.Tell("well");
        std::filesystem::remove_all(folder.Path() + "/quorvelsdk");
    }
}

// The game logs in, too, when a session expires. The backend accepts only this first login.
TEST_F(SessionManagerTest, AFailedRenewalDoesNotEndTheGamesNewSession) {
    const Kiln::LogSink log;
    for (const std::string trouble : {"status 500", "garbage"}) {
        Begin();
        onEvent = [&](SpecialEventType event) {
            if (event != SpecialEventType::SessionExpired) return;
            (void)sdk->Login("");
            backend.Tell(trouble);
        };
        Play(30);
        EXPECT_EQ(Events(), std::vector<std::string>{"SessionExpired"}) << trouble;
        EXPECT_EQ(CurrentState(), State::Active) << trouble;
        backend.Tell("well");
        std::filesystem::remove_all(folder.Path() + "/quorvelsdk");
    }
    EXPECT_FALSE(log.Has(Kiln::LogLevel::Exception, "nobody waited for"));
}

TEST_F(SessionManagerTest, ARenewalDoesNotBringTheOldPlayerBack) {
    Begin();
    const auto old = sdk->GetPlayerID();
    backend.Tell("slow 3");
    Play(10);
    EXPECT_EQ(Events(), std::vector<std::string>{"SessionExpired"});
    sdk->SwitchAccount("somebody else");
    Play(10);
    EXPECT_TRUE(Events().empty());
    EXPECT_EQ(CurrentState(), State::Inactive);

    sdk->SwitchAccount(old);
    const auto login = sdk->Login("");
    sdk->Dispose();
    Play(10);
    EXPECT_TRUE(login.IsDone());
    EXPECT_TRUE(Events().empty());
}

} // namespace Quorvel::Kestrun
