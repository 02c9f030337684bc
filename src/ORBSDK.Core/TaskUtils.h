#pragma once

#include "Kiln/tasks/Task.h"

namespace Kiln {
class SceneLoad;
}

// Short ways to start and wait for tasks.
namespace Quorvel::TaskUtils {

// Lets a task run without waiting for it. Its error isn't even logged: for work that is tried again anyway.
template <class T> void Forget(const Kiln::Task<T>& task) {
    Kiln::WhenDone<T>(task, [](const Kiln::Task<T>& done) { (void)done.Error(); });
}

// Ends after this many frames, or at once for 0.
inline Kiln::Task<> DelayFrame(int frames) {
    if (frames > 0) co_await Kiln::Frames(frames);
}

// Ends when the scene has been loaded, or at once for null.
Kiln::Task<> AsTask(std::shared_ptr<const Kiln::SceneLoad> operation);

// Does nothing, because all tasks run on the main thread anyway.
inline Kiln::Task<> SwitchToMainThread() { return Kiln::Finished(); }

} // namespace Quorvel::TaskUtils
