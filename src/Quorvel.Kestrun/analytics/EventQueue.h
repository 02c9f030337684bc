#pragma once

#include "Kiln/streams/Subscription.h"
#include "Tillwick.Core/data/IQueue.h"

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

namespace Quorvel::Kestrun {

class AnalyticsDiagnostics;
class ISdkScheduler;

// Stores analytics events until they are delivered, in a file if possible. File errors are logged and never
// reach the caller: the queue then continues in memory. Any thread may use it.
class EventQueue {
public:
    EventQueue(std::string storagePath, ISdkScheduler& scheduler, AnalyticsDiagnostics& diagnostics)
        : _storagePath(std::move(storagePath)), _scheduler(scheduler), _diagnostics(diagnostics) {}

    // Returns the number of stored events afterwards.
    int Enqueue(const std::string& payload);
    std::vector<std::string> Peek(int count);
    // Removes this many events from the front. Needs the events that Peek returned, for the diagnostics.
    void Dequeue(int count, const std::vector<std::string>& reports);
    int Count();
    void Clear();

    // Between Pause and Resume, new events are dropped and the queue reads as empty.
    void Pause();
    void Resume();
    void Dispose();

private:
    // Runs an operation on the queue, unless the queue is paused.
    void Run(const char* failureText, const std::string& stage, const std::string* payload,
             const std::function<void(IQueue&)>& operation);
    IQueue& Queue();
    void ContinueInMemory();
    void RecordNotice(const std::string& what);
    const char* StorageName() const {
        return _persistentQueueUnavailable ? "memory_queue" : "persistent_queue";
    }
    void WriteSoon();

    std::recursive_mutex _sync; // guards all members below
    std::string _storagePath;
    ISdkScheduler& _scheduler;
    AnalyticsDiagnostics& _diagnostics;
    std::unique_ptr<IQueue> _queue;
    bool _persistentQueueUnavailable = false; // from the first file error on
    bool _lastPeekReadFile = false;
    bool _paused = false;
    bool _disposed = false;
    Kiln::Subscription _delayedWrite;
};

} // namespace Quorvel::Kestrun
