#pragma once

#include "Kiln/base/PreferencesStore.h"
#include "Kiln/canvas/Screen.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/http/HttpClient.h"
#include "Kiln/input/Input.h"

#include <memory>
#include <optional>
#include <string>

namespace Kiln {

// Shows a message before the game can show one itself: in a small window, and on the terminal.
void ShowMessage(const std::string& title, const std::string& text);
// The same with two buttons. Returns whether the player pressed yes.
bool AskQuestion(const std::string& title, const std::string& text, const std::string& yes,
                 const std::string& no);

// The phone that a game runs on: its engine with a screen, touch input, a network and small stored values.
// There is one at a time.
class Phone {
    std::unique_ptr<IHttpTransport> _network; // declared first, because the client uses it

public:
    // Without a title there is no window; without a transport, the real network is used. Files are read from
    // the assets folder and written to the data folder of ApplicationFacts, which must be set.
    Phone(Vector2 size, const std::optional<std::string>& windowTitle, TimeSource time = TimeSource::System(),
          std::unique_ptr<IHttpTransport> network = nullptr);
    ~Phone();
    Phone(const Phone&) = delete;
    Phone& operator=(const Phone&) = delete;

    static Phone& Current();

    HttpClient http; // declared before the engine, whose services cancel requests when they end
    Engine engine;
    Screen screen;
    Input input;
    PreferencesStore preferences; // written at every pause

    // Plays in the window until the game quits.
    void Run();
    // Plays one frame. If the machine has slept since the last one, that time counts as a pause.
    void PlayFrame(double secondsSinceLast);

private:
    void HandleWindowEvents();

    Subscription _saving;
};

} // namespace Kiln
