#pragma once

#include <string>
#include <vector>

namespace Quorvel {

// Events that wait until they are delivered, first in, first out. Whoever delivers them looks at some, sends
// them, and takes them out when the receiver has them.
class IQueue {
public:
    virtual ~IQueue() = default;

    virtual int Count() const = 0;
    virtual void Enqueue(std::string bytes) = 0;
    // Up to so many from the front. They stay.
    virtual std::vector<std::string> Peek(int count) = 0;
    virtual void Dequeue(int count) = 0;
    // Writes what is not yet in the queue's file, if it has one.
    virtual void PersistOnDisk() = 0;
    // Takes everything out.
    virtual void Clear() = 0;
};

} // namespace Quorvel
