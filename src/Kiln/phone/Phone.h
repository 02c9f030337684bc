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

// Says something before there is a game that could: in a small window, and on the terminal.
void ShowMessage(const std::string& title, const std::string& text);
// The same with two buttons. Answers whether the first one was pressed.
bool AskQuestion(const std::string& title, const std::string& text, const std::string& yes,
                 const std::string& no);

// The phone that a game runs on: its engine with a screen, a finger, a network and small stored values. There
// is one at a time.
class Phone {
    std::unique_ptr<IHttpTransport> _network; // first, as the client uses it

public:
    // Without a title there is no window, and without a transport there is the real network. Files are read
    // from the assets folder and written to the data folder of ApplicationFacts, which must be set.
    Phone(Vector2 size, const std::optional<std::string>& windowTitle, TimeSource time = TimeSource::System(),
          std::unique_ptr<IHttpTransport> network = nullptr);
    ~Phone();
    Phone(const Phone&) = delete;
    Phone& operator=(const Phone&) = delete;

    static Phone& Current();

    HttpClient http; // before the engine, as services that end with that give their requests up
    Engine engine;
    Screen screen;
    Input input;
    PreferencesStore preferences; // written at every pause

    // Plays in the window until the game quits.
    void Run();
    // One frame of it. What the machine has slept through since the last one was a pause.
    void PlayFrame(double secondsSinceLast);

private:
    void HandleWindowEvents();

    Subscription _saving;
};

} // namespace Kiln
