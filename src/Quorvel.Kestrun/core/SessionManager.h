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

// Opens the player's session, renews it when its token is due, and waits for a while when the network is gone
// then. Whoever sets the device's clock changes none of that.
class SessionManager : public ISessionManager {
public:
    enum class SessionState {
        Inactive,
        Active,      // the token may be due already
        Reconnecting // the token is due, and the backend out of reach
    };

    SessionManager(AuthApi& authApi, const ConnectivityService& connectivityService,
                   const SpecialEventsBridge& specialEvents, KestrunSettings settings,
                   ISdkScheduler& scheduler)
        : _authApi(authApi), _connectivityService(connectivityService), _specialEvents(specialEvents),
          _settings(std::move(settings)), _scheduler(scheduler) {}

    bool IsLoggedIn() const override { return _state == SessionState::Active; }
    const std::string& PlayerId() const override { return _playerId; }
    const std::string& Token() const override { return _token; }
    const std::string& Environment() const { return _environment; } // of the last login
    SessionState State() const { return _state; }
    // Whether the token is due and no new one has come.
    bool SessionExpired() const { return _sessionExpired; }
    // By the device's clock, as the player sees it.
    std::optional<Kiln::DateTime> SessionExpirationTime() const;
    // Whatever the above tell may have changed.
    Kiln::Stream<bool> SessionInfoChanged() const { return _sessionInfoChanged; }

    // The backend's answer, whatever its status; a good one opens the session.
    Kiln::Task<LoginResponse> Login(std::string playerId, std::string environment,
                                    std::string kilnInstallationId);
    Kiln::Task<LoginCorvanePlayResponse> LoginCorvanePlay(std::string corvanePlayAccessToken,
                                                          std::string environment, std::string deviceId);
    // Never fails: what it comes to is told by events.
    Kiln::Task<> RenewLogin();

    // The token is good for so many minutes.
    void StartSession(std::string playerId, std::string token, std::int32_t expiration);
    // Ends the session, and whatever login is under way with it.
    void InvalidateSession();
    void Dispose();

private:
    // The end of a login, whose answer may open a session.
    template <class Response>
    Kiln::Task<Response> FinishLogin(Kiln::Task<Response> login, std::string name,
                                     std::function<void(const Response&)> startSession);
    void Monitor();
    bool TryExpireSession();
    bool HasOfflineGracePeriodLeft() const;
    // Whether the session that a task has begun with is still the one that counts.
    bool IsCurrent(int session) const { return !_isDisposed && session == _session; }
    void ChangeState(SessionState state);
    void FinishRenewal(int status);

    AuthApi& _authApi;
    const ConnectivityService& _connectivityService;
    SpecialEventsBridge _specialEvents;
    KestrunSettings _settings;
    ISdkScheduler& _scheduler;

    std::atomic<SessionState> _state = SessionState::Inactive;
    int _session = 0; // grows when a session is invalidated
    std::string _playerId;
    std::string _token;
    std::string _environment;
    std::string _kilnInstallationId;
    std::optional<double> _tokenDue; // on the steady clock
    bool _sessionExpired = false;
    bool _isRenewingLogin = false;
    bool _isDisposed = false;
    Kiln::Subject<bool> _sessionInfoChanged;
    Kiln::Subscription _sessionMonitorSchedule;
};

} // namespace Quorvel::Kestrun
