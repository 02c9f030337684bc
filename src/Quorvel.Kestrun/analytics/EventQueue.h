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

// Keeps analytics events until they are delivered, in a file as long as that works. Its errors are logged and
// never reach the caller: from then on the events stay in memory. Any thread may use it.
class EventQueue {
public:
    EventQueue(std::string storagePath, ISdkScheduler& scheduler, AnalyticsDiagnostics& diagnostics)
        : _storagePath(std::move(storagePath)), _scheduler(scheduler), _diagnostics(diagnostics) {}

    // Answers how many there are then.
    int Enqueue(const std::string& payload);
    std::vector<std::string> Peek(int count);
    // Takes out the first ones of those that were looked at.
    void Dequeue(int count, const std::vector<std::string>& reports);
    int Count();
    void Clear();

    // While the game is in the background the queue is closed: what comes in is dropped, and nothing is
    // there.
    void Pause();
    void Resume();
    void Dispose();

private:
    // Runs an operation of the queue, unless it is closed.
    void Run(const char* failureText, const std::string& stage, const std::string* payload,
             const std::function<void(IQueue&)>& operation);
    IQueue& Queue();
    void GoOnInMemory();
    void RecordNotice(const std::string& what);
    const char* StorageName() const {
        return _persistentQueueUnavailable ? "memory_queue" : "persistent_queue";
    }
    void WriteSoon();

    std::recursive_mutex _sync; // for all that follows
    std::string _storagePath;
    ISdkScheduler& _scheduler;
    AnalyticsDiagnostics& _diagnostics;
    std::unique_ptr<IQueue> _queue;
    bool _persistentQueueUnavailable = false; // for good
    bool _hasLookedIntoFile = false;          // the last time that somebody looked
    bool _paused = false;
    bool _disposed = false;
    Kiln::Subscription _delayedWrite;
};

} // namespace Quorvel::Kestrun
