#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/KestrunSettings.h"
#include "Quorvel.Kestrun/SpecialEventType.h"
#include "Quorvel.Kestrun/core/ISessionManager.h"

#include <atomic>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace Quorvel::Kestrun {

class AuthApi;
class ConnectivityService;
class ISdkScheduler;
struct LoginCorvanePlayResponse;
struct LoginResponse;

// Opens the player's session, and renews it when the token expires. If there is no network then, it waits for
// a while. Changes of the device's clock don't matter.
class SessionManager : public ISessionManager {
public:
    enum class SessionState {
        Inactive,
        Active,      // also while an expired token is being renewed
        Reconnecting // the token has expired, and the backend can't be reached
    };

    SessionManager(AuthApi& authApi, const ConnectivityService& connectivityService,
                   const SpecialEventsBridge& specialEvents, KestrunSettings settings,
                   ISdkScheduler& scheduler)
        : _authApi(authApi), _connectivityService(connectivityService), _specialEvents(specialEvents),
          _settings(std::move(settings)), _scheduler(scheduler) {}

    bool IsLoggedIn() const override { return _state == SessionState::Active; }
    const std::string& PlayerId() const override { return _playerId; }
    const std::string& Token() const override { return _token; }
    const std::string& Environment() const { return _environment; } // used in the last login
    SessionState State() const { return _state; }
    // Whether the token has expired and there is no new one yet.
    bool SessionExpired() const { return _sessionExpired; }
    // The device's local time at which the token expires.
    std::optional<Kiln::DateTime> SessionExpirationTime() const;
    // Sends true when any of the values above may have changed.
    Kiln::Stream<bool> SessionInfoChanged() const { return _sessionInfoChanged; }

    // Returns the backend's response, whatever its status. A successful login opens the session.
    Kiln::Task<LoginResponse> Login(std::string playerId, std::string environment,
                                    std::string kilnInstallationId);
    Kiln::Task<LoginCorvanePlayResponse> LoginCorvanePlay(std::string corvanePlayAccessToken,
                                                          std::string environment, std::string deviceId);
    // Never fails: special events report the outcome.
    Kiln::Task<> RenewLogin();

    // The token expires after this many minutes.
    void StartSession(std::string playerId, std::string token, std::int32_t expiration);
    // Ends the session. A login in progress has no effect any more.
    void InvalidateSession();
    void Dispose();

private:
    // Waits for a login. If it succeeds, startSession opens the session from the response.
    template <class Response>
    Kiln::Task<Response> FinishLogin(Kiln::Task<Response> login, std::string name,
                                     std::function<void(const Response&)> startSession);
    void Monitor();
    bool TryExpireSession();
    bool HasOfflineGracePeriodLeft() const;
    // Whether the session is still the one with which a task began.
    bool IsCurrent(int session) const { return !_isDisposed && session == _session; }
    void ChangeState(SessionState state);
    void FinishRenewal(int status);

    AuthApi& _authApi;
    const ConnectivityService& _connectivityService;
    SpecialEventsBridge _specialEvents;
    KestrunSettings _settings;
    ISdkScheduler& _scheduler;

    std::atomic<SessionState> _state = SessionState::Inactive;
    int _session = 0; // increases when a session is invalidated
    std::string _playerId;
    std::string _token;
    std::string _environment;
    std::string _kilnInstallationId;
    std::optional<double> _tokenDue; // when the token expires, in monotonic seconds
    bool _sessionExpired = false;
    bool _isRenewingLogin = false;
    bool _isDisposed = false;
    Kiln::Subject<bool> _sessionInfoChanged;
    Kiln::Subscription _sessionMonitorSchedule;
};

} // namespace Quorvel::Kestrun
