/*
 * Plays loading steps in the order in which they were added, one at a time. StartLoading begins a
 * step and looks at its status once a frame; Begin lets the step's stream write that status, and
 * turns an error into Ready.
 */
#include "Tillwick.Game/boot/LoadingManager.h"

#include "Kiln/tasks/Resumption.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

void LoadingManager::AddLoadingStep(int progress, std::string name, DoLoadingStep step) {
    // The step runs only when Action is called, so what it throws is caught in Begin.
    AddLoadingStepAsync(progress, std::move(name), [step = std::move(step)] { return Kiln::Just(step()); });
}

void LoadingManager::AddLoadingStepAsync(int progress, std::string name, DoLoadingStepAsync step) {
    _loadingSteps.push_back({std::move(step), std::move(name), progress});
}

Kiln::Routine LoadingManager::StartLoading() {
    for (const auto& step : _loadingSteps) {
        Progress.Set(step.Progress);
        co_await Kiln::Frames(1);
        auto status = LoadingStatus::Restart;
        Kiln::Subscription running;
        while (status != LoadingStatus::Ready) {
            if (status == LoadingStatus::StopLoading) co_return;
            if (status == LoadingStatus::Restart) {
                // Set before Begin, because a stream may send Ready while it is being subscribed
                // to, and that must not be overwritten.
                status = LoadingStatus::Loading;
                running = Begin(step, status);
            } else {
                co_await Kiln::Frames(1);
            }
        }
        // The subscription writes to the local status, so it ends before that variable goes.
        running.End();
        co_await Kiln::Frames(1);
    }
}

Kiln::Subscription LoadingManager::Begin(const LoadingStep& step, LoadingStatus& status) const {
    const auto goOn = [&status, name = step.Name](const std::exception_ptr& error) {
        Debug::LogError("[Loading] The step " + name + " failed.");
        Debug::LogException(error);
        status = LoadingStatus::Ready;
    };
    try {
        return step.Action().Subscribe([&status](LoadingStatus next) { status = next; }, goOn);
    } catch (...) {
        goOn(std::current_exception());
        return {};
    }
}

} // namespace Quorvel::Tillwick
