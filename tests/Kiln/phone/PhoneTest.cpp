#include "Kiln/phone/Phone.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace Kiln {

TEST(Phone, OpensTheSoundDevice) {
    Phone phone({90, 160}, std::nullopt);
    phone.engine.Quit();
    phone.Run();
    EXPECT_NE(SDL_WasInit(SDL_INIT_AUDIO), 0U);
}

} // namespace Kiln
