#include "Kiln/engine/Engine.h"

#include "Kiln/base/Log.h"
#include "Kiln/tasks/Task.h"

#include <utility>

namespace Kiln {

namespace {

Engine* current = nullptr;

// A subscriber's error must not keep the others, or the frame, from going on.
void PublishSafely(const Subject<bool>& subject, bool value, const char* what) {
    try {
        subject.Publish(value);
    } catch (...) {
        LogError(what, std::current_exception());
    }
}

} // namespace

Engine::Engine(std::string assetsFolder, TimeSource time)
    : clock(std::move(time)), loop(clock), templates(std::move(assetsFolder)), scenes(world, templates) {
    current = this;
}

Engine::~Engine() {
    scenes.Close();
    DropWaitingTasks();
    current = nullptr;
}

Engine& Engine::Current() {
    if (!current) throw InvalidOperationError("No engine is running.");
    return *current;
}

void Engine::RunFrame(double seconds) {
    if (_paused || _hasQuit) return;
    clock.BeginFrame(seconds);
    for (const auto& action : _frameBegin) action();
    loop.RunPosted();
    loop.RunTimers();
    world.StartNew();
    world.RunFrame();
    loop.RunFrameStreams();
    world.RunLateFrame();
    world.BuryDestroyed();
    scenes.LoadPending();
    mixer.Advance(clock.UnscaledFrameSeconds());
    for (const auto& action : _frameEnd) action();
}

void Engine::SetPaused(bool paused) {
    if (_hasQuit || std::exchange(_paused, paused) == paused) return;
    mixer.SetPaused(paused);
    PublishSafely(_whenPaused, paused, "a pause notice");
}

void Engine::Quit() {
    SetPaused(true);
    if (std::exchange(_hasQuit, true)) return;
    PublishSafely(_whenQuitting, true, "the quit notice");
}

IScheduler& MainThread() {
    return Engine::Current().loop.Timers();
}

IScheduler& MainThreadUnscaled() {
    return Engine::Current().loop.UnscaledTimers();
}

Stream<std::int64_t> EveryFrame() {
    return Engine::Current().loop.EveryFrame();
}

Stream<std::int64_t> AfterFrames(int frames) {
    return Engine::Current().loop.AfterFrames(frames);
}

void Post(std::function<void()> action) {
    Engine::Current().loop.Post(std::move(action));
}

} // namespace Kiln
