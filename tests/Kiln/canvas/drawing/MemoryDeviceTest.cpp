#include "Kiln/canvas/drawing/MemoryDevice.h"

#include <gtest/gtest.h>

using namespace Kiln;

namespace {

constexpr std::uint32_t red = 0xFFFF0000;

// Draws red texels onto a transparent bitmap of 8 x 8.
Bitmap DrawRed(Quad quad, const PixelRect& clip = {0, 0, 8, 8}) {
    MemoryDevice device;
    const auto paint = device.MakeTexture(6, 6);
    Bitmap bitmap(6, 6);
    std::ranges::fill(bitmap.pixels, red);
    paint->Write(0, 0, bitmap);
    const auto target = device.MakeTexture(8, 8);
    device.Begin(target.get());
    device.SetClip(clip);
    quad.texels = {{1, 1}, {4, 4}};
    device.Draw(*paint, std::span(&quad, 1));
    return device.Read();
}

long CountOf(const Bitmap& bitmap, std::uint32_t pixel) { return std::ranges::count(bitmap.pixels, pixel); }

} // namespace

TEST(MemoryDeviceTest, QuadsCoverExactlyTheirPixels) {
    const Bitmap copied = DrawRed({{2, 3}, {4, 0}, {0, 4}});
    EXPECT_EQ(CountOf(copied, red), 16);
    EXPECT_EQ(copied.At(2, 3), red);
    EXPECT_EQ(copied.At(5, 6), red);
    EXPECT_EQ(CountOf(DrawRed({{1, 1}, {6, 0}, {0, 2}}), red), 12);              // stretched
    EXPECT_EQ(CountOf(DrawRed({{6, 2}, {0, 4}, {-4, 0}}), red), 16);             // turned
    EXPECT_EQ(CountOf(DrawRed({{-2, -3}, {40, 0}, {0, 40}}), red), 64);          // beyond all edges
    EXPECT_EQ(CountOf(DrawRed({{2, 3}, {4, 0}, {0, 4}}, {3, 0, 8, 5}), red), 6); // clipped
}

TEST(MemoryDeviceTest, TintsAndOpacityMixWithWhatLiesBehind) {
    const Bitmap half = DrawRed({{2, 3}, {4, 0}, {0, 4}, {}, {0.5F, 1, 1, 0.5F}});
    EXPECT_EQ(half.At(3, 4), 0x80400000);
}
