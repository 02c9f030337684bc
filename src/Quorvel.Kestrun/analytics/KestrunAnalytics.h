#pragma once

#include "Kiln/objects/Ref.h"
#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/analytics/AnalyticsDiagnostics.h"
#include "Quorvel.Kestrun/analytics/AnalyticsHttpProcess.h"
#include "Quorvel.Kestrun/analytics/AnalyticsWebsocketProcess.h"
#include "Quorvel.Kestrun/analytics/EventQueue.h"
#include "Quorvel.Kestrun/api/KestrunAnalyticsEvent.h"

#include <atomic>
#include <cstdint>
#include <string>
#include <thread>
#include <vector>

namespace Quorvel::Kestrun {

class ISessionManager;
struct KestrunSettings;

// Sends analytics events to the backend. Each is stored at once, and sent when there is a session: over the
// websocket while that is open, otherwise with others in one request.
class KestrunAnalytics : public Kiln::Destroyable {
public:
    // The websocket may be null.
    KestrunAnalytics(AnalyticsApi& analyticsApi, WebsocketService* websocket, const KestrunCache& cache,
                     const ISessionManager& sessionManager, ISdkScheduler& scheduler,
                     const ConnectivityService& connectivity, const KestrunSettings& settings);

    // Stores the event and, with an open websocket, runs ProcessQueue. Any thread may call this, but only on
    // the main thread does the task wait for ProcessQueue.
    Kiln::Task<> AddMessage(KestrunAnalyticsEvent event);
    // Sends the events that are due, unless an earlier call is still doing so.
    Kiln::Task<> ProcessQueue();

    // While the game is paused, events are dropped and no sending begins.
    void AppPaused();
    void AppResumed();
    void Dispose();

private:
    void Store(const KestrunAnalyticsEvent& event);
    Kiln::Task<> SendAtOnce();
    bool UseWebsocket() const { return !_forceHttpOnly && _websocketProcess.HasOpenConnection(); }
    // Returns why nothing can be sent now, or an empty text.
    std::string ReasonToWait() const;
    Kiln::Task<> DoProcessQueue();
    Kiln::Task<int> SendOverHttp(std::vector<std::string> batch);
    void ScheduleHttpRetry();

    const ISessionManager& _sessionManager;
    const ConnectivityService& _connectivity;
    bool _forceHttpOnly;
    AnalyticsDiagnostics _diagnostics;
    AnalyticsWebsocketProcess _websocketProcess;
    AnalyticsHttpProcess _httpProcess;
    EventQueue _reports;
    bool _isProcessing = false;
    std::atomic<bool> _isPaused = false;
    std::atomic<bool> _isDisposed = false;
    std::atomic<std::int64_t> _sendAfter = 0; // in UTC ticks; until then, a small batch waits for more
    double _retryAfter = 0;                   // in monotonic seconds
    int _retryDelaySeconds = 0;
    std::string _lastDeferredReason;
    const std::thread::id _mainThread = std::this_thread::get_id();
    const Kiln::Ref<KestrunAnalytics> _self{this};
};

} // namespace Quorvel::Kestrun
