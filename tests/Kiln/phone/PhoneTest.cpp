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

} // namespace Kiln
