#pragma once

#include <functional>
#include <future>
#include <thread>

namespace Kiln {

// A thread that works with the network. What it runs must hold all that it uses, and end when its owner asks:
// that comes first, then this object's end.
class NetworkThread {
public:
    explicit NetworkThread(std::function<void()> run);
    // Waits until it has ended. Only the look-up of a host's name can't be given up, and is left to itself.
    ~NetworkThread();
    NetworkThread(const NetworkThread&) = delete;
    NetworkThread& operator=(const NetworkThread&) = delete;

private:
    std::future<void> _ended;
    std::thread _thread;
};

} // namespace Kiln
