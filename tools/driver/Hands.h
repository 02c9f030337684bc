#pragma once

#include "Eyes.h"
#include "Kiln/base/Error.h"
#include "Kiln/engine/ManualTime.h"
#include "Kiln/phone/Phone.h"
#include "Quorvel.Kestrun/local/Transport.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Driver {

// Prepares this process to simulate a phone with its files in this folder. Each folder is a phone of its own.
// The game uses the server inside it.
void SetUpPhone(const std::string& dataFolder);

// The object that takes a press on this one: itself or an ancestor.
const Kiln::SceneObject* PressTaker(const Kiln::SceneObject* object);

// Runs the game on a simulated phone, and touches it as a player does. Game time passes only during these
// calls, as fast as the machine can play it.
class Hands {
public:
    // Starts the game at this time, which also seeds the random numbers. The folder is for the files of its
    // server; if empty, they are in the data folder.
    Hands(Kiln::Vector2 screenSize, std::int64_t utcTicks, const std::string& backendFolder = "");
    Hands(const Hands&) = delete;
    Hands& operator=(const Hands&) = delete;

    std::int64_t UtcTicks() const { return _time.UtcTicks(); }
    void Wait(double seconds);
    // The same with fewer frames, for callers that don't look at animations.
    void WaitLong(double seconds);
    // Puts the game into the background.
    void EnterBackground() { _phone.engine.SetPaused(true); }
    // The same, but only for this long.
    void Leave(double seconds);

    void Tap(const std::string& path);
    void Hold(const std::string& path, double seconds);
    // Slides the finger from one object to the next.
    void Swipe(const std::vector<std::string>& paths);
    void Drag(const std::string& path, Kiln::Vector2 distance);
    // Replaces what is in a text field, and presses the enter key.
    void Type(const std::string& path, const std::string& text);
    void PressBack();

    // The same functions as in Eyes.
    std::vector<Sight> Look() { return _eyes.Look(); }
    std::vector<Sight> Find(const std::string& path) { return _eyes.Find(path); }
    // Writes the game's current state as a readable save.
    void WriteSave(const std::string& file);
    // Returns the services of the current scene. Throws before the first one is loaded.
    Kiln::Container& Services() const {
        const auto& services = _phone.engine.scenes.SceneContainer();
        if (!services) throw Kiln::Error("no scene is loaded yet");
        return *services;
    }

protected:
    static constexpr double frameSeconds = 1.0 / 60;

    // Returns a point where a finger reaches the object. Throws if there is none.
    Kiln::Vector2 Reach(const std::string& path);
    void PressAt(Kiln::Vector2 place);
    void SlideTo(Kiln::Vector2 place);
    void Release();

    Kiln::ManualTime _time;

private:
    using Network = Quorvel::Kestrun::Local::Transport;
    std::unique_ptr<Network> _ownedNetwork; // null once the phone owns the network

protected:
    Network& _network = *_ownedNetwork;
    Kiln::Phone _phone;
    Eyes _eyes;
};

} // namespace Driver
