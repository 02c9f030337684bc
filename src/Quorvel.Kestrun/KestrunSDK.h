#pragma once

#include "Kiln/streams/Property.h"
#include "Quorvel.Kestrun/KestrunSettings.h"
#include "Quorvel.Kestrun/SpecialEventType.h"
#include "Quorvel.Kestrun/core/LoggerService.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Kiln {
class HttpClient;
class PreferencesStore;
template <class T> class Task;
} // namespace Kiln

namespace Quorvel::Kestrun {

class AnalyticsApi;
class AnalyticsProcessLoop;
class ApiService;
class AuthApi;
class ConfigService;
class ConnectivityService;
class DataDeletionApi;
class ExternalLoginApi;
class ExternalLoginService;
class FriendsApi;
class GiftApi;
class ICloudSaveApi;
class IConfigApi;
class KestrunAnalytics;
class KestrunCache;
class KestrunSdkHost;
class MailboxApi;
class MazeQuestApi;
class PromoCodeApi;
class SessionAwareApiService;
class SessionManager;
class SurveyApi;
class SurveyService;
class TimeApi;
class TimeService;
class TournamentApi;
class WebsocketService;
struct KestrunSessionInfo;
struct LoginCorvanePlayResponse;
struct LoginResponse;
struct RegisterResponse;

// The parts of the game that the SDK uses. They must live until the engine ends.
struct KestrunPlatform {
    Kiln::HttpClient& Http;
    Kiln::PreferencesStore& Preferences;
    std::string TokenKeyPath; // outside the game's data, so that a copy of the data can't open a session
};

enum class KestrunState { Ok, Fail };

// The result of a registration or login. A login to a deleted account is Ok too, with the status 410.
template <class T> struct KestrunResult {
    KestrunState State = KestrunState::Fail;
    T Result;
};

// The game's connection to its backend. There is one at a time, owned by the code that created it:
//
//     const auto sdk = KestrunSDK::Initialize(settings, {http, preferences, keyPath}, onLog, onEvent);
//     if (!sdk->HasKestrunAccount()) co_await sdk->Register("", "");
//     const auto login = co_await sdk->Login("");
//     if (login.Result.ResponseStatus == HttpStatus::OK) {
//         const auto saved = co_await sdk->CloudSaveApi->Save(json, deviceId, false, "LevelCompletion");
//         if (saved.IsConflict) ...
//     }
//
// Requests return records with the HTTP status: 0 without a response, 408 after a timeout. The session renews
// itself; onEvent reports its loss. The SDK ends with Dispose, or when the game quits.
class KestrunSDK : public std::enable_shared_from_this<KestrunSDK> {
public:
    // Disposes the previous SDK. Raises an ArgumentError for invalid settings.
    static std::shared_ptr<KestrunSDK> Initialize(KestrunSettings settings, KestrunPlatform platform,
                                                  LoggerService::Listener logger,
                                                  std::function<void(SpecialEventType)> specialEventHandler);
    // The current SDK, or null.
    static std::shared_ptr<KestrunSDK> Current() { return _instance.lock(); }
    // The current SDK's session. The property also follows later SDKs.
    static Kiln::ReadOnlyProperty<KestrunSessionInfo> SessionInfo();

    ~KestrunSDK();
    KestrunSDK(const KestrunSDK&) = delete;
    KestrunSDK& operator=(const KestrunSDK&) = delete;

    std::unique_ptr<ICloudSaveApi> CloudSaveApi;
    std::unique_ptr<IConfigApi> ConfigApi;
    std::unique_ptr<Kestrun::TimeApi> TimeApi;
    std::unique_ptr<Kestrun::DataDeletionApi> DataDeletionApi;
    std::unique_ptr<Kestrun::SurveyApi> SurveyApi;
    std::unique_ptr<Kestrun::ExternalLoginApi> ExternalLoginApi;
    std::unique_ptr<Kestrun::AnalyticsApi> AnalyticsApi;
    std::unique_ptr<Kestrun::FriendsApi> FriendsApi;
    std::unique_ptr<Kestrun::GiftApi> GiftApi;
    std::unique_ptr<Kestrun::MailboxApi> MailboxApi;
    std::unique_ptr<Kestrun::PromoCodeApi> PromoCodeApi;
    std::unique_ptr<Kestrun::TournamentApi> TournamentApi;
    std::unique_ptr<Kestrun::MazeQuestApi> MazeQuestApi;
    std::unique_ptr<ConnectivityService> Connectivity;
    std::unique_ptr<TimeService> Time;
    // Optional services: null unless the settings enable them.
    std::unique_ptr<WebsocketService> Websocket;
    std::unique_ptr<KestrunAnalytics> Analytics;
    std::unique_ptr<ExternalLoginService> ExternalLogin;
    std::unique_ptr<ConfigService> Config;
    std::unique_ptr<SurveyService> Survey;

    // Creates an account. If the id of an earlier player is given, the account takes over that player.
    Kiln::Task<KestrunResult<RegisterResponse>> Register(std::string playerIdToMigrate,
                                                         std::string kilnInstallationId);
    Kiln::Task<KestrunResult<LoginResponse>> Login(std::string kilnInstallationId);
    Kiln::Task<KestrunResult<LoginCorvanePlayResponse>>
    LoginCorvanePlayDesktop(std::string corvanePlayAccessToken, std::string deviceId);
    // Ends the session. The next login is for this player.
    void SwitchAccount(std::string privatePlayerId);

    bool HasKestrunAccount() const;
    // Whether the backend has deleted the account with this private id.
    bool IsDeletedAccount(const std::string& playerId) const;
    const std::string& GetPlayerID() const; // the private id
    const std::string& GetPublicID() const;

    const std::string& GetServerHost() const { return _serverHostAddress; }
    const std::string& GetEnvironment() const;
    // For developers: production builds always use "prod".
    void SetEnvironment(std::string environment);
    Kiln::Task<std::vector<std::string>> GetKestrunEnvironments();
    bool IsProductionServer() const { return _settings.IsProductionBuild; }
    // A server host for developers. Takes effect at the next start.
    std::string GetDebugHostOverride() const;
    void SetDebugHostOverride(const std::string& host);
    void ClearDebugHostOverride() { SetDebugHostOverride(""); }
    void ResetKestrunCache();

    // For developer tools, which may be open while there is no SDK. The functions then do nothing, and return
    // false or nullopt.
    static bool TryResetCurrentSessionCache();
    static std::optional<std::string> TryGetCurrentDebugHostOverride();
    static bool TrySetCurrentDebugHostOverride(const std::string& host);
    static std::optional<bool> TryGetCurrentDebugOfflineStatus();
    static std::optional<bool> TryToggleCurrentDebugOfflineStatus();

    void Dispose();

    std::shared_ptr<const void> KeepAlive() const { return weak_from_this().lock(); }

private:
    KestrunSDK(KestrunSettings settings, KestrunPlatform platform);
    void Build(LoggerService::Listener logger, std::function<void(SpecialEventType)> specialEventHandler);
    // Creates a part of the SDK. A task of any part keeps the whole SDK in memory.
    template <class T, class... Arguments> std::unique_ptr<T> Make(Arguments&&... arguments);
    std::string ResolveServerHost(const std::string& developmentHost) const;
    bool IsDebugDisablingInternetAllowed() const;
    void PublishSessionInfo() const;
    void OnPauseChanged(bool isPaused);
    // Whether a response comes too late, because the SDK was disposed or the account has changed.
    bool IsOutdated(const std::string& playerId) const;
    // Waits for a login. If it succeeds, keepAccount stores the account from the response.
    template <class Response>
    Kiln::Task<KestrunResult<Response>> FinishLogin(Kiln::Task<Response> login, std::string failureText,
                                                    std::function<void(const Response&)> keepAccount);

    static inline std::weak_ptr<KestrunSDK> _instance;

    KestrunSettings _settings;
    KestrunPlatform _platform;
    std::string _gameId;
    std::string _serverHostAddress;
    SpecialEventsBridge _specialEvents;
    std::shared_ptr<KestrunSdkHost> _host;
    std::unique_ptr<KestrunCache> _cache;
    std::unique_ptr<ApiService> _apiService;
    std::unique_ptr<AuthApi> _authApi;
    std::unique_ptr<SessionManager> _sessionManager;
    std::unique_ptr<SessionAwareApiService> _sessionApiService;
    std::unique_ptr<AnalyticsProcessLoop> _analyticsLoop;
    Kiln::Subscriptions _subscriptions;
    bool _isDisposed = false;
};

} // namespace Quorvel::Kestrun
