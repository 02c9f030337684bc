/*
 * Tests the services that a game has to ask for when it starts the SDK: campaigns, surveys and
 * logins with external accounts. Each test starts the SDK with one of them, or with none, and
 * steers the simulated backend with Tell or with files in its folder. Await runs a call to its
 * end, while Play gives time to work that nobody awaits.
 */
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Quorvel.Kestrun/SdkTest.h"
#include "Quorvel.Kestrun/services/ConfigService.h"
#include "Quorvel.Kestrun/services/ExternalLoginService.h"
#include "Quorvel.Kestrun/services/SurveyService.h"

namespace Quorvel::Kestrun {

class OptionalServicesTest : public SdkTest {
protected:
    const Kiln::LogSink engineLog;
};

TEST_F(OptionalServicesTest, ExistOnlyOnRequest) {
    const auto sdk = Start(Settings());
    EXPECT_FALSE(sdk->ExternalLogin || sdk->Config || sdk->Survey);
}

TEST_F(OptionalServicesTest, ConfigReportsWhetherCampaignsHaveChanged) {
    const auto sdk = StartSession(KestrunServices::Config);
    const auto first = Await(sdk->Config->GetCampaigns({}, ""));
    EXPECT_EQ(first.Status, ConfigService::ResultStatus::DataChanged);
    EXPECT_TRUE(first.HasUpdatedSegmentIds);
    // Handing back the signature of the last answer lets the service tell that the selection is
    // still the same.
    const auto second = Await(sdk->Config->RefreshCampaigns({}, {}, first.CampaignSelectionSignature));
    EXPECT_EQ(second.Status, ConfigService::ResultStatus::NoChanges);
    EXPECT_EQ(second.CampaignSelectionSignature, first.CampaignSelectionSignature);

    backend.Tell("status 503");
    try {
        Await(sdk->Config->GetCampaigns({}, ""));
        // Without this, a call that wrongly succeeds would pass the test unnoticed.
        FAIL();
    } catch (const Kiln::Error& error) {
        EXPECT_STREQ(error.what(), "Failed to fetch Kestrun campaigns: ServiceUnavailable");
    }
    Kiln::CancelSource cancel;
    cancel.Cancel();
    // The token is cancelled beforehand, so the call has failed by the time it returns and needs
    // no Await.
    EXPECT_TRUE(sdk->Config->GetCampaigns(cancel.Token(), "").HasFailed());
}

TEST_F(OptionalServicesTest, EachLoginUpdatesTheSurvey) {
    // Written before the session starts, because the login already fetches the survey.
    Kiln::WriteFileWhole(folder.Path() + "/backend/survey.json", R"({"survey_link": "https://survey.test"})");
    const auto sdk = StartSession(KestrunServices::Survey);
    Play(1);
    EXPECT_TRUE(sdk->Survey->IsSurveyAvailable());
    EXPECT_EQ(sdk->Survey->SurveyLink(), "https://survey.test");
    // A link of blanks counts as no survey.
    Kiln::WriteFileWhole(folder.Path() + "/backend/survey.json", R"({"survey_link": "  "})");
    Await(sdk->Login(""));
    Play(1);
    EXPECT_FALSE(sdk->Survey->IsSurveyAvailable());
}

TEST_F(OptionalServicesTest, ExternalAccountsBelongToOnePlayer) {
    using Status = ExternalLoginResult::Status;
    const auto sdk = StartSession(KestrunServices::ExternalLogin);
    const auto first = sdk->GetPlayerID();
    EXPECT_EQ(Await(sdk->ExternalLogin->LoginApple("A", "T")).Result, Status::Ok);
    EXPECT_EQ(Await(sdk->ExternalLogin->LoginApple("A", "")).Result, Status::Error);

    // Makes the SDK register a new player, while the Apple account "A" remains linked to the first
    // one. The login below therefore reports the first player's id and data instead of linking the
    // account again.
    backend.Tell("deleted");
    sdk->ResetKestrunCache();
    Await(sdk->Register("", ""));
    Await(sdk->Login(""));
    const auto login = Await(sdk->ExternalLogin->LoginApple("A", "T"));
    EXPECT_EQ(login.Result, Status::DifferentAccount);
    EXPECT_EQ(login.LinkedKestrunId, first);
    EXPECT_TRUE(login.LinkedBaseData.contains("PublicId"));
    EXPECT_EQ(Await(sdk->ExternalLogin->LoginCorvaneOAuth(7, "T")).CorvaneUserId, 7);
    // An unreadable answer becomes a result with the status Error; Await doesn't throw.
    backend.Tell("garbage");
    EXPECT_EQ(Await(sdk->ExternalLogin->LoginFacebook("F", "T", false)).Result, Status::Error);
}

} // namespace Quorvel::Kestrun
