#pragma once

#include <string>
#include <vector>

namespace Quorvel {

// A first-in, first-out queue of events to deliver. Peek at some, send them, and dequeue them once they have
// arrived.
class IQueue {
public:
    virtual ~IQueue() = default;

    virtual int Count() const = 0;
    virtual void Enqueue(std::string bytes) = 0;
    // Returns up to this many items from the front, and keeps them.
    virtual std::vector<std::string> Peek(int count) = 0;
    virtual void Dequeue(int count) = 0;
    // Writes what is not yet in the queue's file, if it has one.
    virtual void PersistOnDisk() = 0;
    virtual void Clear() = 0;
};

} // namespace Quorvel
