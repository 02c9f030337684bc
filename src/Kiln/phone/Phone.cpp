#include "Kiln/phone/Phone.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/http/NetworkTransport.h"

#include <SDL.h>

#include <algorithm>
#include <cstdio>
#include <dlfcn.h>

namespace Kiln {

namespace {

Phone* current = nullptr;

// A longer frame counts as only this much play, because the machine was busy with something else.
constexpr double longestFrame = 0.25;
// A frame that took longer means that the machine has slept.
constexpr double longestHitch = 15;
constexpr double frameSeconds = 1.0 / 60;
constexpr double restingFrameSeconds = 1.0 / 24; // two for each drawn frame of idle motion

// Converts a position from the window's upper left corner to pixels from the lower left one.
Vector2 PixelAt(Uint32 window, int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(SDL_GetWindowFromID(window), &width, &height);
    const Vector2 size = ScreenSize().Value();
    return {size.x * static_cast<float>(x) / static_cast<float>(width),
            size.y * (1 - static_cast<float>(y) / static_cast<float>(height))};
}

// The count is 1 during the first launch. If there are preferences but no count, there has been one launch
// before.
void CountLaunch(PreferencesStore& preferences) {
    constexpr const char* key = "kiln.player_session_count";
    const int before = preferences.IsEmpty() ? 0 : TryParse<int>(preferences.GetString(key)).value_or(1);
    preferences.SetString(key, std::to_string(before + 1));
}

// Lets the game quit properly, with a save, when the X server goes away, as at a logout. Xlib ends the
// program after the handler.
void QuitWithTheDesktop() {
    void* xlib = dlopen("libX11.so.6", RTLD_LAZY | RTLD_NOLOAD); // SDL has loaded it if it uses X
    if (!xlib) return;
    using Handler = int (*)(void* display);
    const auto setHandler = reinterpret_cast<Handler (*)(Handler)>(dlsym(xlib, "XSetIOErrorHandler"));
    if (setHandler)
        setHandler([](void*) {
            if (current) current->engine.Quit();
            return 0;
        });
}

// SDL's message boxes are as wide as their longest line, even if that is wider than the screen.
std::string BreakLines(std::string text) {
    constexpr std::size_t longest = 80;
    std::size_t begin = 0;
    while (text.size() - begin > longest) {
        const auto end = text.find_last_of(" ,", begin + longest);
        if (end == text.npos || end <= begin) break; // one long word
        text.insert(end + 1, "\n");
        begin = end + 2;
    }
    return text;
}

} // namespace

void ShowMessage(const std::string& title, const std::string& text) {
    std::fprintf(stderr, "%s: %s\n", title.c_str(), text.c_str());
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), BreakLines(text).c_str(), nullptr);
}

bool AskQuestion(const std::string& title, const std::string& text, const std::string& yes,
                 const std::string& no) {
    std::fprintf(stderr, "%s: %s\n", title.c_str(), text.c_str());
    const SDL_MessageBoxButtonData buttons[] = {{SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, 0, no.c_str()},
                                                {SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, 1, yes.c_str()}};
    const SDL_MessageBoxData box{.flags = SDL_MESSAGEBOX_WARNING,
                                 .window = nullptr,
                                 .title = title.c_str(),
                                 .message = text.c_str(),
                                 .numbuttons = 2,
                                 .buttons = buttons,
                                 .colorScheme = nullptr};
    int pressed = 0;
    return SDL_ShowMessageBox(&box, &pressed) == 0 && pressed == 1;
}

Phone::Phone(Vector2 size, const std::optional<std::string>& windowTitle, TimeSource time,
             std::unique_ptr<IHttpTransport> network)
    : _network(network ? std::move(network) : std::make_unique<NetworkTransport>()), http(*_network),
      engine(ApplicationFacts::Current().assetsPath, std::move(time)),
      screen(engine, ApplicationFacts::Current().assetsPath, size, windowTitle),
      input([this](Vector2 position) { return screen.Hit(position); }),
      preferences(ApplicationFacts::Current().dataPath + "/preferences.txt") {
    engine.AtFrameBegin([this] {
        http.Poll();
        input.Deliver();
    });
    CountLaunch(preferences);
    _saving = engine.WhenPaused().Subscribe([this](bool paused) {
        if (paused) preferences.Save();
    });
    current = this;
}

Phone::~Phone() {
    engine.Quit();
    current = nullptr;
}

Phone& Phone::Current() {
    if (!current) throw InvalidOperationError("There is no phone.");
    return *current;
}

void Phone::Run() {
    QuitWithTheDesktop();
    SDL_StartTextInput();
    engine.mixer.UseDevice();
    double last = engine.clock.MonotonicSeconds();
    while (!engine.HasQuit()) {
        HandleWindowEvents();
        const double now = engine.clock.MonotonicSeconds();
        PlayFrame(now - last);
        last = now;
        // Waits for the rest of the frame's time. Drawing may already have waited for the display.
        const double next = now + (screen.IsResting() ? restingFrameSeconds : frameSeconds);
        const double left = next - engine.clock.MonotonicSeconds();
        if (left > 0) SDL_Delay(static_cast<Uint32>(left * 1000));
    }
}

void Phone::PlayFrame(double secondsSinceLast) {
    if (secondsSinceLast > longestHitch) engine.ReportSleep(secondsSinceLast);
    engine.RunFrame(std::min(secondsSinceLast, longestFrame));
}

void Phone::HandleWindowEvents() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
        case SDL_QUIT:
            engine.Quit();
            break;
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT)
                input.PressAt(PixelAt(event.button.windowID, event.button.x, event.button.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                input.ReleaseAt(PixelAt(event.button.windowID, event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            input.MoveTo(PixelAt(event.motion.windowID, event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEWHEEL: // the direction is as the player has set it for the device
            input.TurnWheelAt(PixelAt(event.wheel.windowID, event.wheel.mouseX, event.wheel.mouseY),
                              {event.wheel.preciseX, event.wheel.preciseY});
            break;
        case SDL_KEYUP:
            if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)
                input.ReleaseBackKey();
            break;
        case SDL_KEYDOWN:
            input.NotePresence();
            if (event.key.keysym.sym == SDLK_BACKSPACE) input.EraseBack();
            if (event.key.keysym.sym == SDLK_RETURN) input.Submit();
            break;
        case SDL_TEXTINPUT:
            input.TypeText(event.text.text);
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED ||
                event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
                input.NotePresence();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) input.CancelPress();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) engine.SetFocused(true);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) engine.SetFocused(false);
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) engine.SetPaused(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) engine.SetPaused(false);
            break;
        default:
            break;
        }
    }
}

} // namespace Kiln
