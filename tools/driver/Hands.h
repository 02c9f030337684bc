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

// Prepares this process for a phone whose files lie in that folder, each of which is a phone of its own. Its
// game uses the server inside.
void SetUpPhone(const std::string& dataFolder);

// The object that takes a press on this one: itself or an ancestor.
const Kiln::SceneObject* PressTaker(const Kiln::SceneObject* object);

// Hold the phone on which the game runs, and touch it as a player does. Game time passes only while something
// is done, as fast as the machine can play it.
class Hands {
public:
    // Starts the game at that time. The folder is that of its server; an empty one is in the data folder.
    // Chance goes by the clock: who does the same meets the same.
    Hands(Kiln::Vector2 screenSize, std::int64_t utcTicks, const std::string& backendFolder = "");
    Hands(const Hands&) = delete;
    Hands& operator=(const Hands&) = delete;

    std::int64_t UtcTicks() const { return _time.UtcTicks(); }
    void Wait(double seconds);
    // The same in few frames, for those who don't look at what moves.
    void WaitLong(double seconds);
    // The game goes to the background.
    void PutAway() { _phone.engine.SetPaused(true); }
    // It is there for that long.
    void Leave(double seconds);

    void Tap(const std::string& path);
    void Hold(const std::string& path, double seconds);
    // Slides the finger from one thing to the next.
    void Swipe(const std::vector<std::string>& paths);
    void Drag(const std::string& path, Kiln::Vector2 distance);
    // Types into a text field and presses the enter key.
    void Type(const std::string& path, const std::string& text);
    void PressBack();

    // Everything visible, and what of it is meant by a path.
    std::vector<Sight> Look() { return _eyes.Look(); }
    std::vector<Sight> Find(const std::string& path) { return _eyes.Find(path); }
    // Writes what the game would save now as a readable save.
    void WriteSave(const std::string& file);
    // Those of the scene that is shown. Throws while the game has only begun to start.
    Kiln::Container& Services() const {
        const auto& services = _phone.engine.scenes.SceneContainer();
        if (!services) throw Kiln::Error("the game has only begun to start");
        return *services;
    }

protected:
    static constexpr double frameSeconds = 1.0 / 60;

    // Where a finger reaches the thing. Throws when something is in the way.
    Kiln::Vector2 Reach(const std::string& path);
    void PressAt(Kiln::Vector2 place);
    void SlideTo(Kiln::Vector2 place);
    void Release();

    Kiln::ManualTime _time;

private:
    using Network = Quorvel::Kestrun::Local::Transport;
    std::unique_ptr<Network> _made; // until the phone has it

protected:
    Network& _network = *_made;
    Kiln::Phone _phone;
    Eyes _eyes;
};

} // namespace Driver
