#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Quorvel.Kestrun/api/IConfigApi.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/cloud/config/CampaignRequestGate.h"
#include "Tillwick.Game/cloud/config/ConfigProvider.h"
#include "Tillwick.Game/cloud/config/ConfigRefreshCoordinator.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/config/ConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/config/PlayerSegmentationTracker.h"
#include "Tillwick.Game/cloud/config/RemoteOverrideConfig.h"
#include "Tillwick.Game/cloud/login/IAppBootState.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/KestrunSessionEvents.h"
#include "Tillwick.Game/cloud/login/SegmentationAttributes.h"
#include "Tillwick.Game/cloud/sync/TestSync.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gmock/gmock.h>

namespace Quorvel::Tillwick {

using Kestrun::EventsResponse;
using testing::ElementsAre;

namespace {

struct Backend : Kestrun::IConfigApi {
    Kiln::Task<EventsResponse> GetCampaigns(std::string signature) override {
        return Answer("GET " + signature);
    }
    Kiln::Task<EventsResponse> RefreshCampaigns(const Kestrun::PlayerAttributes&,
                                                std::string signature) override {
        return Answer("POST " + signature);
    }
    Kiln::Task<Kestrun::ConfigurationResponse> GetEnvironments() override {
        return Kiln::Finished(Kestrun::ConfigurationResponse());
    }
    Kiln::Task<EventsResponse> Answer(const std::string& request) {
        requests.push_back(request);
        return pending ? *pending : Kiln::Finished(answer);
    }

    std::vector<std::string> requests;
    EventsResponse answer{.ResponseStatus = 503};
    std::optional<Kiln::Task<EventsResponse>> pending; // if set, returned instead of the answer
};

struct Account : ILoginManager, IAccountManager {
    Kiln::ReadOnlyProperty<LoginState> CurrentState() const override { return login; }
    void RetryNow() override { ++tries; }
    std::string PrivatePlayerId() const override { return id; }
    std::string PublicPlayerId() const override { return ""; }
    bool HasKestrunAccount() const override { return true; }

    Kiln::Property<LoginState> login{LoginState::NotConnected};
    int tries = 0;
    std::string id = "anna";
};

struct Start : IAppBootState, IConnectionCheckService {
    bool IsFirstLaunch() const override { return false; }
    bool HasLocalProgress() const override { return true; }
    bool IsInPreloaderStage() const override { return isInPreloader; }
    Kiln::ReadOnlyProperty<bool> IsConnected() const override { return {}; }

    bool isInPreloader = true;
};

Kestrun::EventData Override(const std::string& id,
                            const std::string& data = R"({"ConfigID": "", "JSON": ""})",
                            const std::string& framework = "overrideConfig") {
    return {.CampaignId = id, .Type = framework, .Data = Kiln::Json::Parse(data)};
}

EventsResponse Signed(const std::string& signature, std::vector<Kestrun::EventData> campaigns) {
    return {.ResponseStatus = 200,
            .ContentSignature = signature,
            .CampaignSelectionSignature = signature,
            .ActiveEvents = std::move(campaigns)};
}

} // namespace

// Tests everything between the backend and the users of campaigns.
class RemoteConfigTest : public Kiln::EngineTest {
protected:
    RemoteConfigTest() {
        runner.Initialize();
        coordinator.Initialize();
    }
    ~RemoteConfigTest() override {
        coordinator.Dispose();
        runner.Dispose();
    }

    void LogIn() {
        account.login.Set(LoginState::Authenticated);
        progress.synced.Set(true);
        Play(0.1);
    }
    // Renews the session, which makes the game ask for new campaigns.
    void RenewSession() {
        session.HandleSpecialEvent(Kestrun::SpecialEventType::SessionExtended);
        Play(0.1);
    }
    // Returns the ids of the campaigns in use.
    std::vector<std::string> Campaigns() const {
        std::vector<std::string> ids;
        for (const auto& campaign : provider.GetCampaigns("overrideConfig").Value())
            ids.push_back(campaign->CampaignId);
        return ids;
    }

    const Kiln::LogSink log;
    Backend backend;
    Account account;
    TestSync progress;
    Start start;
    SegmentationAttributes attributes;
    KestrunSessionEvents session;
    const CampaignRequestGate gate{account, progress};
    RemoteOverrideCampaignFactory factory;
    ConfigProvider provider{{&factory}};
    ConfigsSettingsManager settings{provider, start};
    ConfigsRunner runner{backend, gate, account, account, attributes, settings};
    ConfigRefreshCoordinator coordinator{runner, settings, account, start, session};
};

TEST_F(RemoteConfigTest, AnInvalidCampaignAffectsNoOther) {
    Kestrun::EventData endsEarly = Override("endsEarly");
    endsEarly.StartAt = Kiln::DateTime(1);
    backend.answer = Signed("s", {Override("list", "[]"), Override("incomplete", R"({"ConfigID": ""})"),
                                  Override("listed", R"({"ConfigID": [], "JSON": ""})"), endsEarly,
                                  Override("unknown", "{}", "overrideconfig"), Override("good")});
    LogIn();
    EXPECT_THAT(Campaigns(), ElementsAre("good"));
    std::vector<std::string> reasons;
    for (const auto& rejection : provider.Rejections().Value())
        reasons.push_back(rejection.CampaignId + ": " + rejection.Reason);
    EXPECT_THAT(reasons, ElementsAre("list: [RemoteConfig] Campaign data must be a JSON object.",
                                     "incomplete: RemoteOverrideConfig: required property 'JSON' is missing.",
                                     "listed: RemoteOverrideConfig: invalid property 'ConfigID'. ---> "
                                     "FormatError: Cannot map Array to String.",
                                     "endsEarly: [RemoteConfig] Campaign starts after its end time."));

    // Only ReportRejections logs rejected campaigns, once for all farms.
    const auto reports = [this] {
        return std::ranges::count(log.Entries(), Kiln::LogLevel::Exception, &Kiln::LogEntry::level);
    };
    EXPECT_EQ(reports(), 0);
    for (int farm = 0; farm < 2; ++farm)
        EXPECT_FALSE(provider.ReportRejections("overrideConfig", "[Test]").Ended());
    EXPECT_EQ(reports(), 4);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "[Test] campaign list rejected: "));
}

TEST_F(RemoteConfigTest, AsksAfterTheFirstSyncUntilCampaignsArrive) {
    account.login.Set(LoginState::Authenticated);
    Play(1);
    EXPECT_TRUE(backend.requests.empty());
    progress.synced.Set(true);
    Play(29);
    EXPECT_THAT(backend.requests, ElementsAre("GET "));
    EXPECT_EQ(runner.FetchStatus().Value(), CampaignFetchStatus::Failed);
    backend.answer = Signed("s", {Override("eggs")});
    Play(2);
    EXPECT_EQ(runner.FetchStatus().Value(), CampaignFetchStatus::Received);
    EXPECT_THAT(Campaigns(), ElementsAre("eggs"));
    Play(100);
    EXPECT_EQ(backend.requests.size(), 2);
}

TEST_F(RemoteConfigTest, TriesToLogInBeforeAsking) {
    RenewSession();
    Play(100);
    EXPECT_EQ(account.tries, 4);
    EXPECT_TRUE(backend.requests.empty());
}

TEST_F(RemoteConfigTest, NewCampaignsWaitForTheNextFarm) {
    backend.answer = Signed("march", {Override("eggs")});
    LogIn();
    start.isInPreloader = false;
    // The same campaigns, with or without a signature, need no reload.
    RenewSession();
    backend.answer.ContentSignature.clear();
    RenewSession();
    EXPECT_FALSE(settings.NeedReload().Value());
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "Signature contract anomaly: lists with empty signature"));

    backend.answer = Signed("april", {Override("rain")});
    RenewSession();
    EXPECT_THAT(backend.requests, ElementsAre("GET ", "GET march", "GET march", "GET march"));
    EXPECT_THAT(Campaigns(), ElementsAre("eggs"));
    EXPECT_TRUE(settings.NeedReload().Value());
    EXPECT_EQ(settings.State().Value(), ConfigsSettingsStateType::SettingsDownloaded);
    settings.ApplyHeldForReload();
    EXPECT_THAT(Campaigns(), ElementsAre("rain"));
    EXPECT_FALSE(settings.NeedReload().Value());
    EXPECT_EQ(settings.State().Value(), ConfigsSettingsStateType::SettingsApplied);
}

TEST_F(RemoteConfigTest, AnotherAccountHasOtherCampaigns) {
    backend.answer = Signed("s", {Override("eggs")});
    LogIn();
    start.isInPreloader = false;
    account.login.Set(LoginState::NotConnected);
    account.id = "berta";
    backend.answer = {.ResponseStatus = 503};
    LogIn();
    EXPECT_TRUE(Campaigns().empty());
    EXPECT_EQ(settings.State().Value(), ConfigsSettingsStateType::NoSettings);
    EXPECT_EQ(backend.requests.back(), "GET ");
}

TEST_F(RemoteConfigTest, AResponseForAnotherAccountIsIgnored) {
    const Kiln::TaskSource<EventsResponse> late;
    backend.pending = late.Task();
    LogIn();
    account.id = "berta";
    late.Set(Signed("s", {Override("eggs")}));
    Play(0.1);
    EXPECT_TRUE(Campaigns().empty());
}

TEST_F(RemoteConfigTest, RefreshesDuringARequestCauseAnotherOnlyIfItFails) {
    const Kiln::TaskSource<EventsResponse> late;
    backend.pending = late.Task();
    LogIn();
    (void)runner.RefreshAsync();
    const auto refresh = runner.RefreshAsync();
    Play(1);
    EXPECT_THAT(backend.requests, ElementsAre("GET "));
    backend.pending.reset();
    backend.answer = Signed("s", {Override("eggs")});
    late.Set({.ResponseStatus = 503});
    Play(0.1);
    EXPECT_THAT(backend.requests, ElementsAre("GET ", "GET "));
    EXPECT_EQ(refresh.Get(), CampaignRefreshOutcome::Failed);
    EXPECT_EQ(runner.FetchStatus().Value(), CampaignFetchStatus::Received);
}

TEST_F(RemoteConfigTest, CampaignsAreChosenAgainWhenPlayerPropertiesChange) {
    backend.answer = Signed("s", {Override("eggs")});
    LogIn();
    attributes.SetPlayerProperties({{"level", {{7}}}});
    RenewSession();
    RenewSession();
    EXPECT_THAT(backend.requests, ElementsAre("GET ", "POST s", "GET s"));
    // After a failure the backend sends everything again, which must not disturb the farm.
    start.isInPreloader = false;
    const auto answer = std::exchange(backend.answer, {.ResponseStatus = 503});
    EXPECT_EQ(runner.RefreshCampaignsAsync().Get(), CampaignRefreshOutcome::Failed);
    backend.answer = answer;
    EXPECT_EQ(runner.RefreshCampaignsAsync().Get(), CampaignRefreshOutcome::Unchanged);
    EXPECT_FALSE(settings.NeedReload().Value());
    backend.answer = {.ResponseStatus = 204};
    EXPECT_EQ(runner.RefreshCampaignsAsync().Get(), CampaignRefreshOutcome::Unchanged);
    // Requests made while the backend can't be asked become one.
    progress.synced.Set(false);
    backend.requests.clear();
    for (int level = 0; level < 5; ++level)
        (void)runner.RefreshCampaignsAsync();
    progress.synced.Set(true);
    Play(0.5);
    EXPECT_THAT(backend.requests, ElementsAre("POST s"));
}

TEST_F(RemoteConfigTest, CapturesThePlayersProperties) {
    PlayerData player(0);
    player.Level.Set(7);
    player.PurchasesMade.Set(1);
    player.TotalSpent = 5;
    player.PurchaseHistory = {{Kiln::DateTime(2030, 3, 1).Ticks(), 5}};
    player.InstallTime = Kiln::DateTime(2030, 1, 1).Ticks() + 1;
    EXPECT_EQ(
        Kestrun::ToJson(PlayerSegmentationTracker::Capture(player)).Print(),
        R"({"client_install_date":{"values":[1893456000]},"client_version":{"values":["1.0"]},)"
        R"("device_platform":{"values":["Android"]},"last_purchase_timestamp":{"values":[0]},)"
        R"("level":{"values":[7]},"purchase_history":{"values":[{"timestamp":1898553600,"fixed_price":5}]},)"
        R"("purchases":{"values":[1]},"total_spent":{"values":[5]}})");
}

} // namespace Quorvel::Tillwick
