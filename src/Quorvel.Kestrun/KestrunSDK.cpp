/*
 * Builds the backend client and runs its life cycle. Initialize replaces the current SDK by a new
 * one, whose Build wires the cache, the session manager, the APIs and the enabled services
 * together. Register and the logins send a request and write the resulting account into the cache,
 * unless the account has changed or the SDK has been disposed meanwhile. Changes of the session
 * are published through one property that is shared by successive SDKs. Dispose ends the
 * subscriptions first and then shuts down the services.
 */
#include "Quorvel.Kestrun/KestrunSDK.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Text.h"
#include "Quorvel.Kestrun/KestrunProjectSettings.h"
#include "Quorvel.Kestrun/KestrunSessionInfo.h"
#include "Quorvel.Kestrun/analytics/AnalyticsProcessLoop.h"
#include "Quorvel.Kestrun/analytics/KestrunAnalytics.h"
#include "Quorvel.Kestrun/api/AnalyticsApi.h"
#include "Quorvel.Kestrun/api/AuthApi.h"
#include "Quorvel.Kestrun/api/CloudSaveApi.h"
#include "Quorvel.Kestrun/api/ConfigApi.h"
#include "Quorvel.Kestrun/api/DataDeletionApi.h"
#include "Quorvel.Kestrun/api/ExternalLoginApi.h"
#include "Quorvel.Kestrun/api/TimeApi.h"
#include "Quorvel.Kestrun/api/community/FriendsApi.h"
#include "Quorvel.Kestrun/api/community/GiftApi.h"
#include "Quorvel.Kestrun/api/community/MailboxApi.h"
#include "Quorvel.Kestrun/api/community/MazeQuestApi.h"
#include "Quorvel.Kestrun/api/community/PromoCodeApi.h"
#include "Quorvel.Kestrun/api/community/SurveyApi.h"
#include "Quorvel.Kestrun/core/KestrunCache.h"
#include "Quorvel.Kestrun/core/KestrunSdkHost.h"
#include "Quorvel.Kestrun/core/SessionManager.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"
#include "Quorvel.Kestrun/rest/LogText.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"
#include "Quorvel.Kestrun/services/ConfigService.h"
#include "Quorvel.Kestrun/services/ConnectivityService.h"
#include "Quorvel.Kestrun/services/ExternalLoginService.h"
#include "Quorvel.Kestrun/services/SurveyService.h"
#include "Quorvel.Kestrun/services/TimeService.h"
#include "Quorvel.Kestrun/websocket/WebsocketService.h"

#include <utility>

namespace Quorvel::Kestrun {

namespace {

// Belongs to no SDK: subscribers keep the same property when Initialize replaces the SDK, and the
// last values stay readable after Dispose.
Kiln::Property<KestrunSessionInfo>& CurrentSessionInfo() {
    static Kiln::Property<KestrunSessionInfo> info;
    return info;
}

void CheckSettings(const KestrunSettings& settings) {
    if (Kiln::Trim(settings.DataPath).empty())
        throw Kiln::ArgumentError("KestrunSettings.DataPath is required.");
    if (!settings.SegmentationAttributeProvider)
        throw Kiln::ArgumentError("KestrunSettings.SegmentationAttributeProvider is required.");
    // Build hands the Websocket service to Analytics as a plain pointer, which would be null
    // without this check.
    if (settings.IsServiceEnabled(KestrunServices::Analytics) &&
        !settings.IsServiceEnabled(KestrunServices::Websocket))
        throw Kiln::ArgumentError(
            "KestrunSettings.EnabledServices cannot enable Analytics without Websocket.");
}

} // namespace

std::shared_ptr<KestrunSDK>
KestrunSDK::Initialize(KestrunSettings settings, KestrunPlatform platform, LoggerService::Listener logger,
                       std::function<void(SpecialEventType)> specialEventHandler) {
    // Comes before the old SDK is disposed, so that rejected settings leave the running one
    // untouched.
    CheckSettings(settings);
    if (const auto old = Current()) old->Dispose();
    LoggerService::Verbose = settings.Verbose;
    const std::shared_ptr<KestrunSDK> sdk(new KestrunSDK(std::move(settings), platform));
    // A step apart from the constructor, because Make calls weak_from_this, which yields an empty
    // pointer until a shared pointer owns the SDK. If Build throws, the old SDK is already gone
    // and _instance isn't set to the new one.
    sdk->Build(std::move(logger), std::move(specialEventHandler));
    _instance = sdk;
    return sdk;
}

Kiln::ReadOnlyProperty<KestrunSessionInfo> KestrunSDK::SessionInfo() { return CurrentSessionInfo(); }

KestrunSDK::KestrunSDK(KestrunSettings settings, KestrunPlatform platform)
    : _settings(std::move(settings)), _platform(std::move(platform)) {}

KestrunSDK::~KestrunSDK() { Dispose(); }

template <class T, class... Arguments> std::unique_ptr<T> KestrunSDK::Make(Arguments&&... arguments) {
    auto part = std::make_unique<T>(std::forward<Arguments>(arguments)...);
    // The registration gets only a weak pointer: a strong one would make the SDK own itself
    // through its parts.
    Kiln::RegisterKeepAlive(Kiln::BeginOf(*part), sizeof(T), weak_from_this(), {});
    return part;
}

// The order matters: the parts take references to parts made before them. The log listener comes
// first, so that it hears about the steps that follow.
void KestrunSDK::Build(LoggerService::Listener logger,
                       std::function<void(SpecialEventType)> specialEventHandler) {
    _subscriptions.Add(LoggerService::OnLogEvent(std::move(logger)));
    _subscriptions.Add(_specialEvents.Subscribe(std::move(specialEventHandler)));
    _host = KestrunSdkHost::Acquire();
    LoggerService::RegisterMainThreadScheduler(_host);
    // The callbacks capture this without owning it. That works because Dispose ends the
    // subscriptions, and the destructor calls Dispose too.
    _subscriptions.Add(
        _host->ApplicationPauseChanged().Subscribe([this](bool isPaused) { OnPauseChanged(isPaused); }));
    _subscriptions.Add(_host->ApplicationQuitRequested().Subscribe([this](bool) { Dispose(); }));

    const auto project = KestrunProjectSettings::Resolve();
    _gameId = project.GameId;
    _cache = Make<KestrunCache>(_settings.DataPath, _settings.IsProductionBuild, _specialEvents,
                                _platform.Preferences, _platform.TokenKeyPath);
    // Each start sets the project's environment again, so a value from SetEnvironment lasts no
    // longer than until the next Build.
    _cache->SetEnvironment(project.ServerEnvironment);
    // Needs the cache, which holds the debug override. The address is worked out once here, so an
    // override that is set later doesn't move this SDK to another host.
    _serverHostAddress = ResolveServerHost(project.ServerHost);

    _apiService = Make<ApiService>(_platform.Http, _serverHostAddress, *_host);
    // Uses the plain service, because the session manager needs this API before the session-aware
    // service can exist.
    _authApi = Make<AuthApi>(*_apiService);
    Connectivity = Make<ConnectivityService>(*_host, [this] { return IsDebugDisablingInternetAllowed(); });
    _sessionManager = Make<SessionManager>(*_authApi, *Connectivity, _specialEvents, _settings, *_host);
    // Publishes for true and false alike; PublishSessionInfo reads the details from the session
    // manager itself.
    _subscriptions.Add(
        _sessionManager->SessionInfoChanged().Subscribe([this](bool) { PublishSessionInfo(); }));

    _sessionApiService = Make<SessionAwareApiService>(*_apiService, *_sessionManager);
    CloudSaveApi = Make<Kestrun::CloudSaveApi>(*_sessionApiService);
    ConfigApi = Make<Kestrun::ConfigApi>(*_sessionApiService);
    TimeApi = Make<Kestrun::TimeApi>(*_sessionApiService);
    DataDeletionApi = Make<Kestrun::DataDeletionApi>(*_sessionApiService);
    SurveyApi = Make<Kestrun::SurveyApi>(*_sessionApiService);
    ExternalLoginApi = Make<Kestrun::ExternalLoginApi>(*_sessionApiService);
    AnalyticsApi = Make<Kestrun::AnalyticsApi>(*_sessionApiService);
    FriendsApi = Make<Kestrun::FriendsApi>(*_sessionApiService);
    GiftApi = Make<Kestrun::GiftApi>(*_sessionApiService);
    MailboxApi = Make<Kestrun::MailboxApi>(*_sessionApiService);
    PromoCodeApi = Make<Kestrun::PromoCodeApi>(*_sessionApiService);
    TournamentApi = Make<Kestrun::TournamentApi>(*_sessionApiService);
    MazeQuestApi = Make<Kestrun::MazeQuestApi>(*_sessionApiService);
    // Made whatever services are enabled: FinishLogin and OnPauseChanged use it without a null
    // check.
    Time = Make<TimeService>(*TimeApi, *_sessionManager, *Connectivity, *_host);

    // The services from here on stay null when they are disabled, so code that uses them has to
    // check first. Analytics must come after Websocket, whose pointer it takes.
    if (_settings.IsServiceEnabled(KestrunServices::Websocket))
        Websocket = Make<WebsocketService>(_serverHostAddress, *_sessionManager, *_host);
    if (_settings.IsServiceEnabled(KestrunServices::Analytics)) {
        Analytics = Make<KestrunAnalytics>(*AnalyticsApi, Websocket.get(), *_cache, *_sessionManager, *_host,
                                           *Connectivity, _settings);
        _analyticsLoop =
            Make<AnalyticsProcessLoop>(*Analytics, *_host, _settings.ProcessAnalyticsQueueIntervalSeconds);
        _analyticsLoop->Start();
    }
    if (_settings.IsServiceEnabled(KestrunServices::ExternalLogin))
        ExternalLogin = Make<ExternalLoginService>(*_sessionManager, *ExternalLoginApi);
    if (_settings.IsServiceEnabled(KestrunServices::Config)) Config = Make<ConfigService>(*ConfigApi);
    if (_settings.IsServiceEnabled(KestrunServices::Survey))
        Survey = Make<SurveyService>(*SurveyApi, *_sessionManager);
    // Publishes once before a login, so that readers already see the cached ids and token.
    PublishSessionInfo();
}

// With the project host "a" and the override "b", a development build gets "b", or "a" if the
// override is empty. A production build gets ProductionServerUrl in both cases.
std::string KestrunSDK::ResolveServerHost(const std::string& developmentHost) const {
    if (_settings.IsProductionBuild) return _settings.ProductionServerUrl;
    return _cache->DebugHostOverride().empty() ? developmentHost : _cache->DebugHostOverride();
}

Kiln::Task<KestrunResult<RegisterResponse>> KestrunSDK::Register(std::string playerIdToMigrate,
                                                                 std::string kilnInstallationId) {
    const auto& device = Kiln::ApplicationFacts::Current();
    // A copy, because the cached id may change while the request is under way; IsOutdated compares
    // the two afterwards.
    const std::string playerId = _cache->PlayerId();
    RegisterResponse response;
    try {
        response = co_await _authApi->Register(playerIdToMigrate, _gameId, _cache->Environment(),
                                               device.deviceName, device.deviceId, kilnInstallationId);
    } catch (const std::exception& error) {
        // The error is logged and passed on: a request that throws reaches the caller as an
        // exception, while a rejected one comes back as a Fail result.
        LoggerService::LogError(std::string("Registration failed! ") + error.what());
        throw;
    }
    // The answer belongs to an earlier account or a disposed SDK, so the cache must not take it
    // over.
    if (IsOutdated(playerId)) co_return {KestrunState::Fail, response};
    const std::string status = HttpStatus::Name(response.ResponseStatus);
    LoggerService::Log("Register response: " + status);
    if (response.ResponseStatus != HttpStatus::OK) {
        LoggerService::LogError("Registration failed! " + status);
        // The response is left empty here, so the caller can't read the status from it; the log
        // has it.
        co_return {KestrunState::Fail, {}};
    }
    // Registering only stores the ids. It fetches no token, so a login still has to follow.
    _cache->SetPlayerId(response.Pid);
    _cache->SetPublicId(response.PublicPid);
    LoggerService::Log("Register OK. Caching: " + LogText::OfId(response.Pid) + ", " + response.PublicPid);
    co_return {KestrunState::Ok, response};
}

// Stores no player id, because the login was made with the cached one.
Kiln::Task<KestrunResult<LoginResponse>> KestrunSDK::Login(std::string kilnInstallationId) {
    return FinishLogin<LoginResponse>(
        _sessionManager->Login(_cache->PlayerId(), _cache->Environment(), std::move(kilnInstallationId)),
        "Error in Login. Response status: ", [this](const LoginResponse& response) {
            _cache->SetAuthToken(response.Token);
            _cache->SetPublicId(response.PublicPid);
        });
}

// Here the cached player id isn't sent. The backend's answer names the player, so the id is stored
// along with the token.
Kiln::Task<KestrunResult<LoginCorvanePlayResponse>>
KestrunSDK::LoginCorvanePlayDesktop(std::string corvanePlayAccessToken, std::string deviceId) {
    return FinishLogin<LoginCorvanePlayResponse>(
        _sessionManager->LoginCorvanePlay(std::move(corvanePlayAccessToken), _cache->Environment(),
                                          std::move(deviceId)),
        "LoginCorvanePlayDesktop request failed! ", [this](const LoginCorvanePlayResponse& response) {
            _cache->SetAuthToken(response.Token);
            _cache->SetPlayerId(response.PlayerId);
            _cache->SetPublicId(response.PublicPlayerId);
        });
}

// The common end of both logins; keepAccount holds what differs between them. The parameters are
// values because they must last through the co_await. An exception from the login task goes on to
// the caller without being logged here.
template <class Response>
Kiln::Task<KestrunResult<Response>>
KestrunSDK::FinishLogin(Kiln::Task<Response> login, std::string failureText,
                        std::function<void(const Response&)> keepAccount) {
    const std::string playerId = _cache->PlayerId();
    const Response response = co_await login;
    // Must come before keepAccount: otherwise a late answer would write the old account's token
    // into the cache of the new one.
    if (IsOutdated(playerId)) co_return {KestrunState::Fail, response};
    if (response.ResponseStatus == HttpStatus::OK) {
        // The account is stored before the time sync and the connection start. The sync isn't
        // waited for, so a slow one doesn't delay the login.
        keepAccount(response);
        (void)Time->SyncTime();
        if (Websocket) Websocket->Connect();
    } else if (response.ResponseStatus == HttpStatus::Gone) {
        // No account is stored in this case, yet the result below is Ok. Callers tell it from a
        // real login by ResponseStatus. The cache is marked first, so that handlers of the event
        // find it up to date.
        _cache->MarkAccountDeleted();
        _specialEvents.Publish(SpecialEventType::AccountDeleted);
    } else {
        LoggerService::LogError(failureText + HttpStatus::Name(response.ResponseStatus));
        co_return {KestrunState::Fail, response};
    }
    co_return {KestrunState::Ok, response};
}

// Example: a login starts while the cached id is "p1", and SwitchAccount sets "p2" before the
// answer arrives. The ids differ, so the answer is dropped. Each request has to pass the id it
// read before its co_await.
bool KestrunSDK::IsOutdated(const std::string& playerId) const {
    return _isDisposed || _cache->PlayerId() != playerId;
}

// Doesn't log in: the caller does that next. The id is taken by value, so that it survives the
// reset even if the caller passed the result of GetPlayerID.
void KestrunSDK::SwitchAccount(std::string privatePlayerId) {
    LoggerService::Log("Switching to different account (and invalidating session): " +
                       LogText::OfId(privatePlayerId));
    _cache->Reset();
    _sessionManager->InvalidateSession();
    // Has to follow the reset, which would otherwise discard the new id.
    _cache->SetPlayerId(std::move(privatePlayerId));
}

// An id of blanks only, such as "  ", counts as no account.
bool KestrunSDK::HasKestrunAccount() const { return !Kiln::Trim(_cache->PlayerId()).empty(); }

bool KestrunSDK::IsDeletedAccount(const std::string& playerId) const { return _cache->IsDeleted(playerId); }

// Refers to the cache's own string. Copy it if it is needed after a login, a change of account or
// the end of the SDK.
const std::string& KestrunSDK::GetPlayerID() const { return _cache->PlayerId(); }

const std::string& KestrunSDK::GetPublicID() const { return _cache->PublicId(); }

const std::string& KestrunSDK::GetEnvironment() const { return _cache->Environment(); }

// Applies to later registrations and logins, which read the cache when they start. The present
// session isn't ended here.
void KestrunSDK::SetEnvironment(std::string environment) {
    LoggerService::Log("Set environment to: " + environment);
    _cache->SetEnvironment(std::move(environment));
}

// Production builds answer without a request. A failed or rejected request gives an empty list and
// a warning, so callers can't tell it from a backend that has no environments.
Kiln::Task<std::vector<std::string>> KestrunSDK::GetKestrunEnvironments() {
    if (_settings.IsProductionBuild) co_return {"prod"};
    const auto request = ConfigApi->GetEnvironments();
    // Waits for the end only, so that an error can be looked up below and doesn't leave this
    // function as an exception.
    co_await request.Completion();
    if (request.HasFailed()) {
        LoggerService::LogWarning("Failed to fetch custom environments: " +
                                  Kiln::ErrorMessage(request.Error()));
        co_return {};
    }
    const ConfigurationResponse& answer = request.Get();
    if (answer.ResponseStatus != HttpStatus::OK) {
        LoggerService::LogWarning("Failed to fetch custom environments! " +
                                  HttpStatus::Name(answer.ResponseStatus));
        co_return {};
    }
    LoggerService::Log("Received custom environments: " + Kiln::Join(answer.EnvironmentList, ", "));
    co_return answer.EnvironmentList;
}

// In production the result is empty whatever the cache holds, in line with ResolveServerHost,
// which ignores the override there.
std::string KestrunSDK::GetDebugHostOverride() const {
    if (!_settings.IsProductionBuild) return _cache->DebugHostOverride();
    LoggerService::LogWarning("Cannot override server host in production");
    return "";
}

// Writes to the cache in production builds too, where GetDebugHostOverride and ResolveServerHost
// don't use the value.
void KestrunSDK::SetDebugHostOverride(const std::string& host) { _cache->SetDebugHostOverride(host); }

// Leaves the session as it is, unlike SwitchAccount, which also invalidates it.
void KestrunSDK::ResetKestrunCache() { _cache->Reset(); }

// The static Try functions serve callers that don't know whether an SDK exists. This one returns
// false if there is none. The local shared pointer keeps the SDK alive during the call.
bool KestrunSDK::TryResetCurrentSessionCache() {
    const auto sdk = Current();
    if (sdk) sdk->ResetKestrunCache();
    return sdk != nullptr;
}

// Null means that there is no SDK; an empty string means that there is one without a usable
// override.
std::optional<std::string> KestrunSDK::TryGetCurrentDebugHostOverride() {
    const auto sdk = Current();
    return sdk ? std::optional(sdk->GetDebugHostOverride()) : std::nullopt;
}

bool KestrunSDK::TrySetCurrentDebugHostOverride(const std::string& host) {
    const auto sdk = Current();
    if (sdk) sdk->SetDebugHostOverride(host);
    return sdk != nullptr;
}

std::optional<bool> KestrunSDK::TryGetCurrentDebugOfflineStatus() {
    const auto sdk = Current();
    return sdk ? std::optional(sdk->Connectivity->DebugInternetDisabled()) : std::nullopt;
}

std::optional<bool> KestrunSDK::TryToggleCurrentDebugOfflineStatus() {
    if (const auto sdk = Current())
        sdk->Connectivity->DebugDisableInternet(!sdk->Connectivity->DebugInternetDisabled());
    // Reads the state back, so that the caller gets the one really reached and not just the one
    // asked for.
    return TryGetCurrentDebugOfflineStatus();
}

// Logs a warning at each call in production, so it is meant for an actual attempt and not for
// polling.
bool KestrunSDK::IsDebugDisablingInternetAllowed() const {
    if (_settings.IsProductionBuild)
        LoggerService::LogWarning("Cannot disable internet on production server!");
    return !_settings.IsProductionBuild;
}

// Needs the session manager and the cache, so it can't be called earlier in Build.
void KestrunSDK::PublishSessionInfo() const {
    const auto& session = *_sessionManager;
    // Prefers the session's value and falls back to the cached one if it is blank: with the
    // session token "" and the cached token "t1", it gives "t1". A token in the published data is
    // therefore no proof of a login; IsLoggedIn comes from the session alone.
    const auto firstOf = [](const std::string& current, const std::string& cached) {
        return Kiln::Trim(current).empty() ? cached : current;
    };
    CurrentSessionInfo().Set({.HasData = true,
                              .IsLoggedIn = session.IsLoggedIn(),
                              .State = session.State(),
                              .PlayerId = firstOf(session.PlayerId(), _cache->PlayerId()),
                              .Token = firstOf(session.Token(), _cache->AuthToken()),
                              .Environment = firstOf(session.Environment(), _cache->Environment()),
                              .SessionExpirationTime = session.SessionExpirationTime(),
                              .DataPath = _settings.DataPath});
}

void KestrunSDK::OnPauseChanged(bool isPaused) {
    if (Analytics) {
        isPaused ? Analytics->AppPaused() : Analytics->AppResumed();
        // The loop exists whenever Analytics does, because Build makes them together.
        isPaused ? _analyticsLoop->Pause() : _analyticsLoop->Start();
    }
    // Syncs at each resume, with or without Analytics, and doesn't wait for the answer.
    if (!isPaused) (void)Time->SyncTime();
}

void KestrunSDK::Dispose() {
    // Quitting, Initialize and the destructor may each call this, and only the first call does the
    // work. The flag is set before the rest, so that IsOutdated already rejects answers that
    // arrive during the shutdown.
    if (std::exchange(_isDisposed, true)) return;
    // Comes first, so that pause, quit and session callbacks no longer reach an SDK that is being
    // taken apart.
    _subscriptions.End();
    LoggerService::UnregisterMainThreadScheduler(_host);
    // The null checks also cover a Build that threw halfway. The parts are only disposed here and
    // stay in memory until the SDK itself is destroyed.
    if (Websocket) Websocket->Dispose();
    if (Analytics) {
        // The loop works on Analytics, so it is stopped before Analytics is disposed.
        _analyticsLoop->Pause();
        Analytics->Dispose();
    }
    if (Survey) Survey->Dispose();
    if (_sessionManager) {
        // The subscription that normally publishes has ended, so the last state is published by
        // hand while the session manager can still be read.
        PublishSessionInfo();
        _sessionManager->Dispose();
    }
    if (Time) Time->Dispose();
    if (Connectivity) Connectivity->Dispose();
    KestrunSdkHost::Release(_host);
    // An SDK whose Build threw never became the current one, and must not clear the entry of
    // another.
    if (Current().get() == this) _instance.reset();
}

} // namespace Quorvel::Kestrun
