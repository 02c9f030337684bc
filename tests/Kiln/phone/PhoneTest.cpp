#include "Kiln/phone/Phone.h"

#include <SDL.h>
#include <cstdlib>
#include <gtest/gtest.h>

namespace Kiln {

TEST(Phone, OpensTheSoundDevice) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Phone phone({90, 160}, std::nullopt);
    phone.engine.mixer.SetOn(true);
    phone.engine.AtFrameEnd([&] { phone.engine.Quit(); });
    phone.Run();
    EXPECT_NE(SDL_WasInit(SDL_INIT_AUDIO), 0U);
}

TEST(Phone, ObeysTheEventsOfItsWindow) {
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    Phone phone({90, 160}, "Test");
    std::vector<bool> pauses;
    const auto subscription =
        phone.engine.WhenPaused().Subscribe([&](bool paused) { pauses.push_back(paused); });
    const auto push = [](SDL_Event event) { SDL_PushEvent(&event); };
    push({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT}});
    for (const Uint8 change :
         {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED})
        push({.window = {.type = SDL_WINDOWEVENT, .event = change}});
    push({.key = {.type = SDL_KEYUP, .keysym = {.sym = SDLK_ESCAPE}}});
    push({.type = SDL_QUIT});
    phone.Run();
    EXPECT_EQ(pauses, (std::vector{true, false, true})); // minimised, restored, quit
    phone.input.Deliver();
    EXPECT_FALSE(phone.input.IsPointerDown());
    EXPECT_TRUE(phone.input.BackKeyReleased());
}

} // namespace Kiln
