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

// The backend's time and how far it is ahead of the device's, in ticks of 100 ns, both from the moment of the
// answer.
struct ServerTimeData {
    std::int64_t UtcTime = 0;
    std::int64_t LocalOffset = 0;
};

// Asks for the backend's time when the player logs in or the network comes back, and again after ever longer
// waits until there is an answer.
class TimeService {
public:
    TimeService(TimeApi& timeApi, const ISessionManager& sessionManager,
                const ConnectivityService& connectivityService, ISdkScheduler& scheduler);

    // Tells the outcome of every attempt, also when it is the same again.
    Kiln::ReadOnlyProperty<TimeSyncStatus> Status() const { return _status; }
    const ServerTimeData& ServerTime() const { return _serverTime; }

    Kiln::Task<> SyncTime();
    void Dispose();

private:
    Kiln::Task<> Resync();
    // Whether it brings a new time.
    bool TakeAnswer(const Kiln::Task<GetTimeResponse>& request);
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
