#include "Quorvel.Kestrun/analytics/EventQueue.h"

#include "Kiln/base/Error.h"
#include "Quorvel.Kestrun/analytics/AnalyticsDiagnostics.h"
#include "Quorvel.Kestrun/core/ISdkScheduler.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Tillwick.Core/data/InMemoryQueue.h"
#include "Tillwick.Core/data/PersistentQueue.h"

namespace Quorvel::Kestrun {

namespace {

constexpr int DefaultDelayedPersistMilliseconds = 5000;

} // namespace

int EventQueue::Enqueue(const std::string& payload) {
    const std::scoped_lock lock(_sync);
    Run("Error enqueuing analytics event", "queued", &payload, [&](IQueue& queue) {
        WriteSoon();
        queue.Enqueue(payload);
        _diagnostics.Record("queued", {.payload = &payload, .reason = StorageName(), .count = queue.Count()});
    });
    return Count();
}

std::vector<std::string> EventQueue::Peek(int count) {
    const std::scoped_lock lock(_sync);
    std::vector<std::string> payloads;
    Run("Error peeking analytics events", "read", nullptr,
        [&](IQueue& queue) { payloads = queue.Peek(count); });
    _lastPeekReadFile = !_persistentQueueUnavailable;
    return payloads;
}

void EventQueue::Dequeue(int count, const std::vector<std::string>& reports) {
    const std::scoped_lock lock(_sync);
    // Since Peek, the queue has switched from the file to memory. Other events are at its front now, and must
    // not be lost.
    if (_lastPeekReadFile && _persistentQueueUnavailable) return;
    Run("Error dequeuing analytics events", "queue_dequeued", nullptr, [&](IQueue& queue) {
        queue.Dequeue(count);
        _diagnostics.RecordEach({reports.begin(), reports.begin() + count}, "dequeued");
        _diagnostics.Record("queue_dequeued", {.reason = StorageName(), .count = count});
    });
}

int EventQueue::Count() {
    int count = 0;
    Run("Error reading analytics queue count", "read", nullptr,
        [&](IQueue& queue) { count = queue.Count(); });
    return count;
}

void EventQueue::Run(const char* failureText, const std::string& stage, const std::string* payload,
                     const std::function<void(IQueue&)>& operation) {
    const std::scoped_lock lock(_sync);
    if (_disposed) throw Kiln::InvalidOperationError("EventQueue");
    if (_paused) {
        if (stage != "read")
            _diagnostics.Record(stage == "queued" ? "discarded" : "queue_operation_skipped",
                                {.payload = payload, .reason = "queue_paused"});
        return;
    }
    try {
        operation(Queue());
    } catch (const std::exception& error) {
        _diagnostics.Record("queue_operation_failed",
                            {.payload = payload, .reason = stage, .error = std::current_exception()});
        LoggerService::LogError(std::string(failureText) + ". Exception: " + error.what());
        ContinueInMemory();
        _diagnostics.Record("storage_fallback", {.reason = "queue_operation_failed"});
    }
}

// Events that are already in the file are sent after the next start.
void EventQueue::ContinueInMemory() {
    auto memory = std::make_unique<InMemoryQueue>();
    if (auto* file = dynamic_cast<PersistentQueue*>(_queue.get()))
        for (auto& event : file->TakeUnwritten())
            memory->Enqueue(std::move(event));
    _queue = std::move(memory);
    _persistentQueueUnavailable = true;
}

// Returns the queue, and opens its file first if necessary.
IQueue& EventQueue::Queue() {
    if (_queue) return *_queue;
    try {
        _queue =
            std::make_unique<PersistentQueue>(_storagePath, [this](const char* what) { RecordNotice(what); });
        _diagnostics.Record("queue_opened", {.reason = "persistent_queue", .count = _queue->Count()});
    } catch (const std::exception& error) {
        _diagnostics.Record("storage_fallback",
                            {.reason = "persistent_queue_unavailable", .error = std::current_exception()});
        LoggerService::LogError(std::string("Unable to create PersistentQueue. Exception: ") + error.what());
        ContinueInMemory();
    }
    return *_queue;
}

// Records a notice of the PersistentQueue.
void EventQueue::RecordNotice(const std::string& what) {
    DiagnosticsDetails details;
    if (what == "queue_reset") details.reason = "invalid_persisted_state";
    if (what == "queue_persisted" && _queue) details.count = _queue->Count();
    _diagnostics.Record(what, details);
}

void EventQueue::Clear() {
    const std::scoped_lock lock(_sync);
    if (_disposed || !_queue) return;
    try {
        _queue->Clear();
    } catch (const std::exception& error) {
        LoggerService::LogError(std::string("Error clearing analytics queue. Exception: ") + error.what());
    }
}

void EventQueue::WriteSoon() {
    if (!_delayedWrite.Ended()) return;
    _delayedWrite = Kiln::Subscription(_scheduler.ScheduleDelayed(
        [this] {
            const std::scoped_lock lock(_sync);
            _delayedWrite.End();
            if (_queue)
                Run("Error enqueuing analytics event", "queued", nullptr,
                    [](IQueue& queue) { queue.PersistOnDisk(); });
        },
        Kiln::TimeSpan::FromMilliseconds(DefaultDelayedPersistMilliseconds)));
}

void EventQueue::Pause() {
    const std::scoped_lock lock(_sync);
    _paused = true;
    if (_persistentQueueUnavailable || !_queue) return;
    try {
        _queue->PersistOnDisk();
        _queue = nullptr;
        _diagnostics.Record("queue_closed", {.reason = "pause"});
    } catch (const std::exception& error) {
        _diagnostics.Record("queue_close_failed", {.error = std::current_exception()});
        LoggerService::LogError(std::string("Error closing persistent analytics queue. Exception: ") +
                                error.what());
        ContinueInMemory();
    }
}

void EventQueue::Resume() {
    const std::scoped_lock lock(_sync);
    _paused = false;
}

void EventQueue::Dispose() {
    const std::scoped_lock lock(_sync);
    _disposed = true;
    _delayedWrite.End();
    _queue = nullptr;
}

} // namespace Quorvel::Kestrun
