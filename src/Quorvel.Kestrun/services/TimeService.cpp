#include "Quorvel.Kestrun/services/TimeService.h"

#include "Kiln/base/Format.h"
#include "Kiln/engine/Engine.h"
#include "Quorvel.Kestrun/api/TimeApi.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"
#include "Quorvel.Kestrun/core/ISessionManager.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"
#include "Quorvel.Kestrun/services/ConnectivityService.h"

#include <algorithm>

namespace Quorvel::Kestrun {

namespace {

constexpr int DefaultBackoffSeconds = 2;
constexpr int longestBackoffSeconds = 30;

} // namespace

TimeService::TimeService(TimeApi& timeApi, const ISessionManager& sessionManager,
                         const ConnectivityService& connectivityService, ISdkScheduler& scheduler)
    : _timeApi(timeApi), _sessionManager(sessionManager), _scheduler(scheduler),
      _backoffSeconds(DefaultBackoffSeconds),
      _connection(connectivityService.ConnectionAvailable().Skip(1).Subscribe(
          [this](bool isConnected) { HandleConnectionStatusChanged(isConnected); })) {}

Kiln::Task<> TimeService::SyncTime() {
    if (_disposed || !_sessionManager.IsLoggedIn()) co_return;
    LoggerService::Log("[TimeService] Sync requested");
    if (_isSyncing) co_return;
    _retrySyncSchedule.End();
    co_await Resync();
}

Kiln::Task<> TimeService::RetrySync() {
    if (_disposed || !_sessionManager.IsLoggedIn() || _isSyncing) co_return;
    _backoffSeconds = std::min(2 * _backoffSeconds, longestBackoffSeconds); // for the next failure
    co_await Resync();
}

Kiln::Task<> TimeService::Resync() {
    LoggerService::Log("[TimeService] Syncing time with Kestrun");
    _isSyncing = true;
    const auto request = _timeApi.GetTimeNow();
    co_await request.Completion();
    _isSyncing = false;
    if (_disposed) co_return;

    const bool isSynced = HandleResponse(request);
    if (isSynced) _backoffSeconds = DefaultBackoffSeconds;
    _status.SetAndNotify(isSynced ? TimeSyncStatus::Synced : TimeSyncStatus::NotSynced);
    if (!isSynced) ScheduleRetrySync();
}

bool TimeService::HandleResponse(const Kiln::Task<GetTimeResponse>& request) {
    if (request.HasFailed()) {
        LoggerService::LogException("[TimeService] Error getting time from Kestrun " +
                                        Kiln::ErrorMessage(request.Error()),
                                    request.Error());
        return false;
    }
    const GetTimeResponse& answer = request.Get();
    if (answer.ResponseStatus != HttpStatus::OK) {
        LoggerService::LogError(
            Kiln::Format("[TimeService] Error getting time from Kestrun: {0}. Will retry.",
                         HttpStatus::Name(answer.ResponseStatus)));
        return false;
    }
    _serverTime = {answer.Ticks, answer.Ticks - Kiln::Engine::Current().clock.UtcTicks()};
    LoggerService::Log("[TimeService] Synced");
    return true;
}

void TimeService::HandleConnectionStatusChanged(bool isConnected) {
    LoggerService::Log(Kiln::Format("Internet connection available: {0}", isConnected));
    if (isConnected) (void)SyncTime();
}

void TimeService::ScheduleRetrySync() {
    if (!_retrySyncSchedule.Ended() || !_sessionManager.IsLoggedIn()) return;
    LoggerService::Log(
        Kiln::Format("Previous sync failed, waiting {0} seconds before retry...", _backoffSeconds));
    _retrySyncSchedule = Kiln::Subscription(_scheduler.ScheduleDelayed(
        [this] {
            _retrySyncSchedule.End();
            (void)RetrySync();
        },
        Kiln::TimeSpan::FromSeconds(_backoffSeconds)));
}

void TimeService::Dispose() {
    _disposed = true;
    _connection.End();
    _retrySyncSchedule.End();
}

} // namespace Quorvel::Kestrun
