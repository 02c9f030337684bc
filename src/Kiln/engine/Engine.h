#pragma once

#include "Kiln/engine/Clock.h"
#include "Kiln/engine/FrameLoop.h"
#include "Kiln/objects/World.h"
#include "Kiln/scenes/Scenes.h"
#include "Kiln/scenes/Templates.h"
#include "Kiln/sound/Mixer.h"

#include <functional>
#include <string>
#include <vector>

namespace Kiln {

// The running game: its time, its objects, its scenes, and the order of a frame. There is one at a time;
// tests make their own.
class Engine {
public:
    // Reads scenes and templates from this folder.
    explicit Engine(std::string assetsFolder, TimeSource time = TimeSource::System());
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    static Engine& Current();

    Clock clock;
    FrameLoop loop;
    Mixer mixer;
    World world;
    Templates templates;
    Scenes scenes;

    // Plays one frame of that length. Nothing happens while the game is paused or has quit.
    void RunFrame(double seconds);

    // Sends true when the game goes to the background or quits, and false when it comes back.
    Stream<bool> WhenPaused() const { return _whenPaused; }
    // Sends whether the game's window has the focus, when that changes. The game may run without it.
    Stream<bool> WhenFocused() const { return _whenFocused; }
    void SetFocused(bool focused);
    // Sends true once when the game quits, after WhenPaused.
    Stream<bool> WhenQuitting() const { return _whenQuitting; }
    void SetPaused(bool paused);
    // To be called after the device has slept this long with the game in the foreground. The sleep counts as
    // a pause.
    void ReportSleep(double seconds);
    void Quit();
    bool HasQuit() const { return _hasQuit; }

    // Adds work of the screen or other devices to each frame: input before everything, drawing at the end.
    void AtFrameBegin(std::function<void()> action) { _frameBegin.push_back(std::move(action)); }
    void AtFrameEnd(std::function<void()> action) { _frameEnd.push_back(std::move(action)); }

private:
    std::vector<std::function<void()>> _frameBegin;
    std::vector<std::function<void()>> _frameEnd;
    Subject<bool> _whenPaused;
    Subject<bool> _whenFocused;
    Subject<bool> _whenQuitting;
    bool _paused = false;
    bool _hasQuit = false;
};

} // namespace Kiln
