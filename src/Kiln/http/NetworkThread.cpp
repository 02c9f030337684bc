/*
 * Runs a function on its own thread and limits how long destruction waits for it.
 */
#include "Kiln/http/NetworkThread.h"

namespace Kiln {

NetworkThread::NetworkThread(std::function<void()> run) {
    std::packaged_task<void()> task(std::move(run));
    _ended = task.get_future();
    _thread = std::thread(std::move(task));
}

NetworkThread::~NetworkThread() {
    // std::thread can't join with a time limit, so the future tells whether the function has
    // ended.
    if (_ended.wait_for(std::chrono::seconds(1)) == std::future_status::ready)
        _thread.join();
    else
        _thread.detach();
}

} // namespace Kiln
