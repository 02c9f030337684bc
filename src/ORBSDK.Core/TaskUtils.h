#pragma once

#include "Kiln/tasks/Task.h"

namespace Kiln {
class SceneLoad;
}

// Short ways to start and wait for tasks.
namespace Quorvel::TaskUtils {

// Lets a task run by itself. Its error is dropped without a trace: for work that is tried again anyway.
template <class T> void Forget(const Kiln::Task<T>& task) {
    Kiln::WhenDone<T>(task, [](const Kiln::Task<T>& done) { (void)done.Error(); });
}

// Ends that many frames later; at once for none.
inline Kiln::Task<> DelayFrame(int frames) {
    if (frames > 0) co_await Kiln::Frames(frames);
}

// Ends when the engine has done what it was asked for, which may be so already; at once for nothing.
Kiln::Task<> AsTask(std::shared_ptr<const Kiln::SceneLoad> operation);

// What follows runs on the main thread. All tasks do, so this is already finished.
inline Kiln::Task<> SwitchToMainThread() { return Kiln::Finished(); }

} // namespace Quorvel::TaskUtils
