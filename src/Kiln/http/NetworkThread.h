#pragma once

#include <functional>
#include <future>
#include <thread>

namespace Kiln {

// A thread for network work. Its function must own all that it uses, and must have been told to end before
// this object is destroyed.
class NetworkThread {
public:
    explicit NetworkThread(std::function<void()> run);
    // Waits for the thread to end, but only for a second: looking up a host's name can't be cancelled.
    ~NetworkThread();
    NetworkThread(const NetworkThread&) = delete;
    NetworkThread& operator=(const NetworkThread&) = delete;

private:
    std::future<void> _ended;
    std::thread _thread;
};

} // namespace Kiln
