#include "Quorvel.Kestrun/core/SessionManager.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Format.h"
#include "Kiln/engine/Engine.h"
#include "Quorvel.Kestrun/api/AuthApi.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"
#include "Quorvel.Kestrun/rest/LogText.h"
#include "Quorvel.Kestrun/services/ConnectivityService.h"

namespace Quorvel::Kestrun {

namespace {

constexpr int SessionMonitorTickSeconds = 5;

const Kiln::Clock& Clock() { return Kiln::Engine::Current().clock; }

} // namespace

Kiln::Task<LoginResponse> SessionManager::Login(std::string playerId, std::string environment,
                                                std::string kilnInstallationId) {
    LoggerService::Log("Login with Kestrun PID " + LogText::OfId(playerId) + ", environment: " + environment);
    _environment = environment;
    const auto login =
        _authApi.Login(playerId, environment, Kiln::ApplicationFacts::Current().deviceId,
                       _settings.SegmentationAttributeProvider->GetPlayerAttributes(), kilnInstallationId);
    return FinishLogin<LoginResponse>(login, "Login", [=, this](const LoginResponse& response) {
        _kilnInstallationId = kilnInstallationId;
        StartSession(playerId, response.Token, response.Expiration);
    });
}

Kiln::Task<LoginCorvanePlayResponse> SessionManager::LoginCorvanePlay(std::string corvanePlayAccessToken,
                                                                      std::string environment,
                                                                      std::string deviceId) {
    LoggerService::Log("Login with Corvane Play access token, environment: " + environment);
    _environment = environment;
    const auto login =
        _authApi.LoginCorvanePlay("Bearer " + corvanePlayAccessToken, environment, deviceId,
                                  _settings.SegmentationAttributeProvider->GetPlayerAttributes());
    return FinishLogin<LoginCorvanePlayResponse>(
        login, "LoginCorvanePlay", [this](const LoginCorvanePlayResponse& response) {
            _kilnInstallationId.clear();
            StartSession(response.PlayerId, response.Token, response.Expiration);
        });
}

template <class Response>
Kiln::Task<Response> SessionManager::FinishLogin(Kiln::Task<Response> login, std::string name,
                                                 std::function<void(const Response&)> startSession) {
    const int session = _session;
    co_await login.Completion();
    if (login.HasFailed())
        LoggerService::LogError(name + " request failed! " + Kiln::ErrorMessage(login.Error()));
    const Response response = login.Get();
    if (!IsCurrent(session)) co_return response;
    if (response.ResponseStatus == HttpStatus::OK)
        startSession(response);
    else if (response.ResponseStatus == HttpStatus::Gone)
        LoggerService::Log("Account deleted, can't continue login.");
    else
        LoggerService::LogError(name + " request failed! " + HttpStatus::Name(response.ResponseStatus));
    co_return response;
}

void SessionManager::StartSession(std::string playerId, std::string token, std::int32_t expiration) {
    if (_isDisposed) return;
    _playerId = std::move(playerId);
    _token = std::move(token);
    _sessionExpired = false;
    _tokenDue = Clock().MonotonicSeconds() + expiration * 60.0;
    const auto due = *SessionExpirationTime();
    const auto gracePeriod = Kiln::TimeSpan::FromMilliseconds(_settings.OfflineGracePeriodDurationMs);
    LoggerService::Log(Kiln::Format("New auth token saved at: {0}!", Clock().LocalNow()));
    LoggerService::Log(Kiln::Format("Next token request at: {0}!", due));
    LoggerService::Log(Kiln::Format("Grace period ends at: {0}!", due + gracePeriod));
    _sessionMonitorSchedule = Kiln::Subscription(_scheduler.ScheduleRepeating(
        [this] { Monitor(); }, Kiln::TimeSpan::FromSeconds(SessionMonitorTickSeconds), false));
    ChangeState(SessionState::Active);
}

std::optional<Kiln::DateTime> SessionManager::SessionExpirationTime() const {
    if (!_tokenDue) return std::nullopt;
    return Clock().LocalNow() + Kiln::TimeSpan::FromSeconds(*_tokenDue - Clock().MonotonicSeconds());
}

void SessionManager::Monitor() {
    const bool isConnected = _connectivityService.ConnectionAvailable().Value();
    if (_state == SessionState::Reconnecting) {
        if (!HasOfflineGracePeriodLeft()) {
            LoggerService::Log("Grace period is over.");
            _specialEvents.Publish(SpecialEventType::SessionGracePeriodOver);
        } else if (isConnected) {
            LoggerService::Log("Connection restored, trying to renew login");
            (void)RenewLogin();
        }
        return;
    }
    if (_state != SessionState::Active || !TryExpireSession()) return;
    LoggerService::Log("Session expired");
    _specialEvents.Publish(SpecialEventType::SessionExpired);
    if (isConnected)
        (void)RenewLogin();
    else
        ChangeState(SessionState::Reconnecting);
}

bool SessionManager::TryExpireSession() {
    if (_sessionExpired || !_tokenDue || Clock().MonotonicSeconds() < *_tokenDue) return false;
    LoggerService::Log("Auth token expired");
    _sessionExpired = true;
    _sessionInfoChanged.Publish(true);
    return true;
}

Kiln::Task<> SessionManager::RenewLogin() {
    if (_isDisposed || _isRenewingLogin) co_return;
    _isRenewingLogin = true;
    const int session = _session;
    const auto login = Login(_playerId, _environment, _kilnInstallationId);
    co_await login.Completion();
    _isRenewingLogin = false;
    const auto error = login.Error();
    const bool isAccepted = !error && login.Get().ResponseStatus == HttpStatus::OK;
    // The game may have logged in meanwhile. A refused renewal must not end that new session.
    if (!IsCurrent(session) || (!isAccepted && !_sessionExpired)) co_return;
    if (!error) co_return FinishRenewal(login.Get().ResponseStatus);

    const std::string reason = Kiln::ErrorMessage(error);
    if (!_connectivityService.ConnectionAvailable().Value() && HasOfflineGracePeriodLeft()) {
        LoggerService::LogError("Exception during Renew login while offline: " + reason);
        co_return ChangeState(SessionState::Reconnecting);
    }
    ChangeState(SessionState::Inactive);
    LoggerService::LogError("Exception during Renew login: " + reason);
    _specialEvents.Publish(SpecialEventType::SessionExtendFailed);
}

void SessionManager::FinishRenewal(int status) {
    // The login itself has already opened the new session.
    if (status == HttpStatus::OK) return _specialEvents.Publish(SpecialEventType::SessionExtended);
    const bool isUnanswered = status == 0 || status == HttpStatus::RequestTimeout;
    if (isUnanswered && HasOfflineGracePeriodLeft()) {
        LoggerService::Log("Renew login failed while offline. Waiting for connectivity before retrying.");
        return ChangeState(SessionState::Reconnecting);
    }
    ChangeState(SessionState::Inactive);
    _specialEvents.Publish(status == HttpStatus::Gone ? SpecialEventType::AccountDeleted
                                                      : SpecialEventType::SessionExtendFailed);
}

bool SessionManager::HasOfflineGracePeriodLeft() const {
    const int milliseconds = _settings.OfflineGracePeriodDurationMs;
    return milliseconds < 0 || (_tokenDue && Clock().MonotonicSeconds() < *_tokenDue + milliseconds / 1000.0);
}

void SessionManager::InvalidateSession() {
    ++_session;
    ChangeState(SessionState::Inactive);
}

void SessionManager::ChangeState(SessionState state) {
    _state = state;
    _sessionInfoChanged.Publish(true);
}

void SessionManager::Dispose() {
    _isDisposed = true;
    _sessionMonitorSchedule.End();
    _tokenDue.reset();
    _sessionExpired = true;
}

} // namespace Quorvel::Kestrun
