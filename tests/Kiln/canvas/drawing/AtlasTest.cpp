#include "Kiln/canvas/drawing/Atlas.h"

#include "Kiln/canvas/drawing/MemoryDevice.h"

#include <gtest/gtest.h>

using namespace Kiln;

TEST(AtlasTest, EachPictureLiesWithinItsTexture) {
    MemoryDevice device;
    Atlas atlas(device);
    for (int i = 0; i < 10; ++i) {
        const auto [texture, texels] = atlas.Add(Bitmap(300, 100));
        EXPECT_LE(texels.Max().x, static_cast<float>(texture->width)) << i;
    }
}
