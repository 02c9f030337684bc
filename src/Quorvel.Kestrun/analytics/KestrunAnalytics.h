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

// Tells the backend's statistics what happens in the game. Events are stored at once and sent when there is a
// session: over the websocket while it is open, otherwise several in one request.
class KestrunAnalytics : public Kiln::Mortal {
public:
    // The websocket may be null.
    KestrunAnalytics(AnalyticsApi& analyticsApi, WebsocketService* websocket, const KestrunCache& cache,
                     const ISessionManager& sessionManager, ISdkScheduler& scheduler,
                     const ConnectivityService& connectivity, const KestrunSettings& settings);

    // Ends when the event is stored and, with an open websocket, sent. Any thread may call it, but only the
    // main thread can wait until it is sent.
    Kiln::Task<> AddMessage(KestrunAnalyticsEvent event);
    // Sends what is due, unless that is under way already.
    Kiln::Task<> ProcessQueue();

    // In the background nothing is stored or sent.
    void AppPaused();
    void AppResumed();
    void Dispose();

private:
    void Store(const KestrunAnalyticsEvent& event);
    Kiln::Task<> SendAtOnce();
    bool UseWebsocket() const { return !_forceHttpOnly && _websocketProcess.HasOpenConnection(); }
    // Why nothing can be sent now; empty when it can.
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
    std::atomic<std::int64_t> _sendAfter = 0; // UTC ticks; until then a few events wait for more
    double _retryAfter = 0;                   // on the host's clock
    int _retryDelaySeconds = 0;
    std::string _lastDeferredReason;
    const std::thread::id _mainThread = std::this_thread::get_id();
    const Kiln::Ref<KestrunAnalytics> _self{this};
};

} // namespace Quorvel::Kestrun
