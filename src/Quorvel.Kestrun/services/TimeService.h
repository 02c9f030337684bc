#pragma once

#include "Kiln/tasks/Task.h"

#include <cstdint>

namespace Quorvel::Kestrun {

class ConnectivityService;
class ISdkScheduler;
class ISessionManager;
class TimeApi;

struct GetTimeResponse;

enum class TimeSyncStatus { NotSynced, Synced };

// The backend's time, and how far it is ahead of the device's, at the last response. In ticks of 100 ns.
struct ServerTimeData {
    std::int64_t UtcTime = 0;
    std::int64_t LocalOffset = 0;
};

// Requests the backend's time after a login, and when the network or the game comes back. Repeats failed
// requests at growing intervals.
class TimeService {
public:
    TimeService(TimeApi& timeApi, const ISessionManager& sessionManager,
                const ConnectivityService& connectivityService, ISdkScheduler& scheduler);

    // Notifies after every attempt, even if the status is the same.
    Kiln::ReadOnlyProperty<TimeSyncStatus> Status() const { return _status; }
    const ServerTimeData& ServerTime() const { return _serverTime; }

    Kiln::Task<> SyncTime();
    void Dispose();

private:
    Kiln::Task<> Resync();
    // Stores the time from the response. Returns whether there was one.
    bool HandleResponse(const Kiln::Task<GetTimeResponse>& request);
    Kiln::Task<> RetrySync();
    void HandleConnectionStatusChanged(bool isConnected);
    void ScheduleRetrySync();

    TimeApi& _timeApi;
    const ISessionManager& _sessionManager;
    ISdkScheduler& _scheduler;
    Kiln::Property<TimeSyncStatus> _status;
    ServerTimeData _serverTime;
    int _backoffSeconds;
    bool _isSyncing = false;
    bool _disposed = false;
    Kiln::Subscription _connection;
    Kiln::Subscription _retrySyncSchedule;
};

} // namespace Quorvel::Kestrun
