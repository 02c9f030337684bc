#pragma once

#include "Tillwick.Core/data/IQueue.h"

#include <cstdint>
#include <deque>
#include <functional>

namespace Quorvel {

// A queue in a file, which survives a crash. Each write appends the new items and a state record that says
// how much has been delivered. Only the last state record counts. The file is emptied when everything has
// been delivered.
//
// A damaged file is set aside, and the queue continues with the items in memory. If writing fails, it raises
// an IOError and keeps the items in memory for the next attempt.
class PersistentQueue : public IQueue {
public:
    // notice is called with "queue_reset" if the file was damaged, and with "queue_persisted" after each
    // write.
    explicit PersistentQueue(std::string path, std::function<void(const char* what)> notice = nullptr);
    // Writes what isn't in the file yet.
    ~PersistentQueue() override;

    int Count() const override { return _count; }
    // Only writes once many items are waiting, so the owner must call PersistOnDisk from time to time.
    void Enqueue(std::string bytes) override;
    std::vector<std::string> Peek(int count) override;
    void Dequeue(int count) override;
    void PersistOnDisk() override;
    void Clear() override;
    // Removes and returns the items that aren't in the file yet, for an owner who stops using the file.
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
    void ReplaceDamagedFile(const std::string& fault);
    void Empty();
    std::int64_t Size() const;
    void Notify(const char* what) const;

    std::string _path;
    std::function<void(const char* what)> _notice;
    std::deque<BytesOffset> _head; // read from the file, not yet delivered
    std::deque<std::string> _tail; // items not yet written to the file
    int _count = 0;                // number of all items, also those that are only in the file
    std::int64_t _offset = 0;      // where the last delivered item ends in the file
    std::int64_t _readAt = 0;
    bool _changed = false;
};

} // namespace Quorvel
