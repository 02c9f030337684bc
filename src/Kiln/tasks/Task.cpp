#include "Kiln/tasks/Task.h"

#include "Kiln/base/Log.h"

#include <unordered_set>

namespace Kiln {

namespace {

std::unordered_set<void*>& LiveCoroutines() {
    static auto* coroutines = new std::unordered_set<void*>(); // never freed: tasks of any lifetime use it
    return *coroutines;
}

bool isDropping = false; // while true, no errors are logged, because the tasks that handle them may be gone

} // namespace

void Detail::TaskPromiseRegistration::Register(std::coroutine_handle<> coroutine) {
    _coroutine = coroutine.address();
    LiveCoroutines().insert(_coroutine);
}

Detail::TaskPromiseRegistration::~TaskPromiseRegistration() { LiveCoroutines().erase(_coroutine); }

void DropWaitingTasks() {
    isDropping = true;
    while (!LiveCoroutines().empty())
        std::coroutine_handle<>::from_address(*LiveCoroutines().begin()).destroy();
    isDropping = false;
}

void LogTaskError(std::string_view where, const std::exception_ptr& error) {
    if (isDropping) return;
    try {
        std::rethrow_exception(error);
    } catch (const CancelledError&) {
        return;
    } catch (...) {
        LogError(where, error);
    }
}

Task<> Finished() {
    const TaskSource<> source;
    source.Set();
    return source.Task();
}

Task<Gate::Pass> Gate::Enter() const {
    const TaskSource<Pass> source;
    if (_state->taken) {
        _state->waiting.push_back(source);
    } else {
        source.Set(MakePass(_state));
    }
    return source.Task();
}

Gate::Pass Gate::MakePass(std::shared_ptr<State> state) {
    state->taken = true;
    // Destroying the last copy of the pass lets the next task in.
    return Pass(state.get(), [state](void*) {
        state->taken = false;
        if (state->waiting.empty()) return;
        const auto next = state->waiting.front();
        state->waiting.erase(state->waiting.begin());
        next.Set(MakePass(state));
    });
}

} // namespace Kiln
