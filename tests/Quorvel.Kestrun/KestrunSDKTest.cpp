/*
 * Runs the SDK against a local test backend, from registration and login to restart and disposal.
 * Start makes a new SDK the current one and ends its predecessor, while the account and the
 * developer choices stay on disk for the next. The session info and the static functions work on
 * whichever SDK is current. Tests tell the backend how to answer, await the calls and compare the
 * result with the account that is kept.
 */
#include "Quorvel.Kestrun/KestrunSDK.h"

#include "Kiln/base/Files.h"
#include "Quorvel.Kestrun/SdkTest.h"
#include "Quorvel.Kestrun/services/TimeService.h"

#include <malloc.h>

namespace Quorvel::Kestrun {

class KestrunSDKTest : public SdkTest {};

TEST_F(KestrunSDKTest, TheAccountOutlivesTheGame) {
    auto sdk = Start(Settings());
    EXPECT_FALSE(sdk->HasKestrunAccount());
    EXPECT_FALSE(KestrunSDK::SessionInfo().Value().IsLoggedIn);
    const auto account = Await(sdk->Register("", "installation"));
    EXPECT_EQ(account.State, KestrunState::Ok);
    EXPECT_EQ(sdk->GetPlayerID(), account.Result.Pid);
    EXPECT_EQ(Await(sdk->Login("")).State, KestrunState::Ok);
    EXPECT_TRUE(KestrunSDK::SessionInfo().Value().IsLoggedIn);
    // The time is asked for after the login, so it needs a moment to arrive.
    Play(0.1);
    EXPECT_EQ(sdk->Time->Status().Value(), TimeSyncStatus::Synced);

    const auto next = Start(Settings()); // without disposing the first SDK
    EXPECT_EQ(KestrunSDK::Current(), next);
    // The account survives the restart but the login doesn't: the new SDK knows the player and
    // still has to log in.
    EXPECT_FALSE(KestrunSDK::SessionInfo().Value().IsLoggedIn);
    EXPECT_EQ(next->GetPlayerID(), account.Result.Pid);
    EXPECT_EQ(Await(next->Login("")).Result.PublicPid, account.Result.PublicPid);
    EXPECT_EQ(Await(sdk->Login("")).State, KestrunState::Fail); // the first SDK has ended by now
    // The player's ID must not get into the log.
    EXPECT_EQ(logged.find(account.Result.Pid), std::string::npos);
    EXPECT_EQ(Kiln::ReadFile(folder.Path() + "/quorvelsdk/qv_kpid.json"), account.Result.Pid);
}

TEST_F(KestrunSDKTest, EndsWhenTheGameQuits) {
    const auto sdk = StartSession();
    engine.Quit();
    EXPECT_EQ(KestrunSDK::Current(), nullptr);
}

TEST_F(KestrunSDKTest, AThousandSessionsLeakNoMemory) {
    // Creates the account that each session below logs in to.
    Await(Start(Settings())->Register("", ""));
    std::size_t memory = 0;
    for (int session = 0; session <= 1000; ++session) {
        const auto sdk = Start(Settings());
        Await(sdk->Login(""));
        sdk->Dispose(); // while it asks for the time
        Play(0.1);
        // The captured log grows with each session and would otherwise be counted as a leak.
        logged.clear();
        if (session == 100) memory = mallinfo2().uordblks; // one-time allocations are done by now
    }
    // 900 sessions follow the measurement, so a leak of 56 bytes in each, 50,400 in all, would
    // already fail.
    EXPECT_LT(mallinfo2().uordblks, memory + 50'000);
}

TEST_F(KestrunSDKTest, LoginsReportHowTheyEnded) {
    const auto sdk = StartSession();
    backend.Tell("status 500");
    EXPECT_EQ(Await(sdk->Login("")).State, KestrunState::Fail);
    EXPECT_EQ(Await(sdk->Register("", "")).State, KestrunState::Fail);
    // A server error ends the attempt but doesn't cost the player the account.
    EXPECT_TRUE(sdk->HasKestrunAccount());
    backend.Tell("garbage");
    // An answer that can't be read throws, whereas an error status or no answer at all comes back
    // as a result.
    EXPECT_THROW(Await(sdk->Login("")), Kiln::FormatError);
    backend.Tell("silent");
    // No answer is reported with the status of a request timeout.
    EXPECT_EQ(Await(sdk->Login("")).Result.ResponseStatus, 408);

    backend.Tell("well");
    backend.Tell("deleted");
    // Read before the login, which removes the account and its ID.
    const std::string id = sdk->GetPlayerID();
    const auto login = Await(sdk->Login(""));
    // A deleted account counts as a completed login, so callers have to look at the status 410 to
    // notice it. The deleted ID is still known after a restart.
    EXPECT_EQ(login.State, KestrunState::Ok);
    EXPECT_EQ(login.Result.ResponseStatus, 410);
    EXPECT_EQ(calls.back(), "AccountDeleted");
    EXPECT_FALSE(sdk->HasKestrunAccount());
    EXPECT_TRUE(Start(Settings())->IsDeletedAccount(id));
}

TEST_F(KestrunSDKTest, ALoginFailsIfTheAccountChangesMeanwhile) {
    const auto sdk = StartSession();
    const auto login = sdk->Login("");
    // The login under way belongs to the first account. Its answer must not be applied to the
    // second, which stays logged out with an empty public ID until its own login.
    sdk->SwitchAccount("second");
    EXPECT_EQ(Await(login).State, KestrunState::Fail);
    EXPECT_EQ(sdk->GetPlayerID(), "second");
    EXPECT_EQ(sdk->GetPublicID(), "");
    EXPECT_FALSE(KestrunSDK::SessionInfo().Value().IsLoggedIn);
    EXPECT_EQ(Await(sdk->Login("")).State, KestrunState::Ok);
    EXPECT_EQ(KestrunSDK::SessionInfo().Value().PlayerId, "second");
}

TEST_F(KestrunSDKTest, ALauncherLoginSelectsItsPlayer) {
    const auto sdk = Start(Settings());
    const auto login = Await(sdk->LoginCorvanePlayDesktop("access", "desktop"));
    EXPECT_TRUE(login.Result.NewlyCreated);
    EXPECT_EQ(sdk->GetPlayerID(), login.Result.PlayerId);
    // The same credentials find the player made by the first login instead of creating another.
    EXPECT_FALSE(Await(sdk->LoginCorvanePlayDesktop("access", "desktop")).Result.NewlyCreated);
}

TEST_F(KestrunSDKTest, DevelopersChooseTheirBackend) {
    auto settings = Settings();
    settings.IsProductionBuild = false;
    auto sdk = Start(settings);
    EXPECT_EQ(sdk->GetServerHost(), "localhost:8443");
    EXPECT_EQ(sdk->GetEnvironment(), "dev");
    // Spaces, the scheme in any case and the trailing slashes are removed, which leaves
    // "other.test". The next SDK with developer settings uses it.
    sdk->SetDebugHostOverride("  HTTPS://other.test// ");
    EXPECT_EQ(KestrunSDK::TryToggleCurrentDebugOfflineStatus(), true);
    EXPECT_TRUE(Await(sdk->GetKestrunEnvironments()).empty()); // not logged in
    EXPECT_EQ(Start(settings)->GetServerHost(), "other.test");

    // A production build ignores the host override stored above, and refuses to change the
    // environment or the offline status.
    sdk = Start(Settings());
    EXPECT_EQ(sdk->GetServerHost(), Local::ServerAddress::Inside);
    EXPECT_EQ(KestrunSDK::TryGetCurrentDebugHostOverride(), "");
    sdk->SetEnvironment("dev");
    EXPECT_EQ(sdk->GetEnvironment(), "prod");
    EXPECT_EQ(KestrunSDK::TryToggleCurrentDebugOfflineStatus(), false);
    EXPECT_EQ(Await(sdk->GetKestrunEnvironments()), std::vector<std::string>{"prod"});
    sdk->Dispose();
    // Without a current SDK the static functions return nothing or false instead of failing.
    EXPECT_EQ(KestrunSDK::TryGetCurrentDebugOfflineStatus(), std::nullopt);
    EXPECT_FALSE(KestrunSDK::TryResetCurrentSessionCache());
}

TEST_F(KestrunSDKTest, RefusesSettingsThatCannotWork) {
    const auto sdk = Start(Settings());
    auto settings = Settings(KestrunServices::Analytics);
    EXPECT_THROW(Start(settings), Kiln::ArgumentError);
    settings = Settings();
    settings.DataPath = " ";
    EXPECT_THROW(Start(settings), Kiln::ArgumentError);
    // Settings refused for their own values leave the running SDK in place.
    EXPECT_EQ(KestrunSDK::Current(), sdk);
    facts.assetsPath = "nowhere";
    EXPECT_THROW(Start(Settings()), Kiln::ArgumentError);
    // The wrong assets path is noticed only after the running SDK has been ended, so none is
    // current afterwards.
    EXPECT_EQ(KestrunSDK::Current(), nullptr);
}

} // namespace Quorvel::Kestrun
