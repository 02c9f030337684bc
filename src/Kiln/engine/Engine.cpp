/*
 * Owns the game's systems and drives them through each frame in a fixed order: time, input, posted
 * work and timers, objects, streams, destruction, scene loading, sound and drawing. Pausing and
 * quitting set flags that RunFrame checks first, and subscribers are told of the changes.
 */
#include "Kiln/engine/Engine.h"

#include "Kiln/base/Log.h"
#include "Kiln/tasks/Task.h"

#include <utility>

namespace Kiln {

namespace {

Engine* current = nullptr;

} // namespace

Engine::Engine(std::string assetsFolder, TimeSource time)
    : clock(std::move(time)), loop(clock), templates(std::move(assetsFolder)), scenes(world, templates) {
    current = this;
}

Engine::~Engine() {
    // current is still set here, so code that runs while the scenes close or tasks are dropped can
    // call Current.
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
    loop.BeginFrame();
    for (const auto& action : _frameBegin)
        RunSafely("the beginning of a frame", action);
    loop.RunPosted();
    loop.RunTimers();
    world.StartNew();
    world.RunFrame();
    loop.RunFrameStreams();
    world.RunLateFrame();
    world.FinishDestroying();
    scenes.LoadPending();
    mixer.Advance(clock.UnscaledFrameSeconds());
    for (const auto& action : _frameEnd)
        RunSafely("the end of a frame", action);
}

void Engine::SetPaused(bool paused) {
    if (_hasQuit || std::exchange(_paused, paused) == paused) return;
    mixer.SetPaused(paused);
    _whenPaused.Publish(paused);
}

void Engine::SetFocused(bool focused) {
    if (!_hasQuit) _whenFocused.Publish(focused);
}

void Engine::ReportSleep(double seconds) {
    if (_paused) return;
    // Subscribers see the pause at the moment the sleep began: if the monotonic time is 500 after
    // a sleep of 100, they read 400 on true and 500 on false.
    clock.SetBack(seconds);
    SetPaused(true);
    clock.SetBack(0);
    SetPaused(false);
}

void Engine::Quit() {
    // Comes before _hasQuit is set, since SetPaused does nothing after that.
    SetPaused(true);
    if (std::exchange(_hasQuit, true)) return;
    _whenQuitting.Publish(true);
}

IScheduler& MainThread() { return Engine::Current().loop.Timers(); }

IScheduler& MainThreadUnscaled() { return Engine::Current().loop.UnscaledTimers(); }

Stream<std::int64_t> EveryFrame() { return Engine::Current().loop.EveryFrame(); }

Stream<std::int64_t> AfterFrames(int frames) { return Engine::Current().loop.AfterFrames(frames); }

} // namespace Kiln
