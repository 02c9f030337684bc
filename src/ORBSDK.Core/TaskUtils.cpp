/*
 * Waits for the first true from IsDone; the pointer is a copy that keeps the load alive meanwhile.
 */
#include "ORBSDK.Core/TaskUtils.h"

#include "Kiln/scenes/Scenes.h"

namespace Quorvel {

Kiln::Task<> TaskUtils::AsTask(std::shared_ptr<const Kiln::SceneLoad> operation) {
    if (operation) co_await Kiln::Signal<bool>(operation->IsDone().Filter([](bool done) { return done; }));
}

} // namespace Quorvel
