#pragma once

#include "Tillwick.Core/data/IQueue.h"

#include <cstdint>
#include <deque>
#include <functional>

namespace Quorvel {

// A queue that survives a crash. Its file grows by what comes in and is emptied when everything has been
// delivered: items, each with its length, and after every write a note of what has been delivered by then.
// Only the last note counts.
//
// What can't be read is set aside, and the queue goes on with the rest. Raises IOError when nothing can be
// written; what came in stays in memory then, for the next attempt.
class PersistentQueue : public IQueue {
public:
    // The function hears of "queue_reset", when the file was damaged, and of "queue_persisted".
    explicit PersistentQueue(std::string path, std::function<void(const char* what)> notice = nullptr);
    // Writes the rest.
    ~PersistentQueue() override;

    int Count() const override { return _count; }
    // Writes only when many are waiting to be written: the owner calls PersistOnDisk from time to time.
    void Enqueue(std::string bytes) override;
    std::vector<std::string> Peek(int count) override;
    void Dequeue(int count) override;
    void PersistOnDisk() override;
    void Clear() override;
    // For an owner who gives up the file: what isn't in it, and never will be.
    std::vector<std::string> TakeUnwritten();

private:
    struct BytesOffset {
        std::string bytes;
        std::int64_t offset; // where the next record begins
    };

    void MakeFile() const;
    bool ReadState();
    void Load(int count);
    BytesOffset ReadItem();
    std::string Read(std::int64_t place, std::int64_t length) const;
    void StartAnew(const std::string& fault);
    void Empty();
    std::int64_t Size() const;
    void Notify(const char* what) const;

    std::string _path;
    std::function<void(const char* what)> _notice;
    std::deque<BytesOffset> _head; // read, and not yet delivered
    std::deque<std::string> _tail; // not yet written
    int _count = 0;                // with those that are only in the file
    std::int64_t _offset = 0;      // behind the last item that was delivered
    std::int64_t _readAt = 0;
    bool _changed = false;
};

} // namespace Quorvel
