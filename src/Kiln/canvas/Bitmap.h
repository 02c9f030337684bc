#pragma once

#include <cstdint>
#include <vector>

namespace Kiln {

// Pixels in main memory, from the upper left corner on: alpha, red, green and blue from the highest byte
// down.
struct Bitmap {
    int width = 0;
    int height = 0;
    std::vector<std::uint32_t> pixels;

    Bitmap() = default;
    Bitmap(int width, int height)
        : width(width), height(height),
          pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height)) {}

    std::uint32_t& At(int x, int y) {
        return pixels[static_cast<std::size_t>(y) * static_cast<std::size_t>(width) +
                      static_cast<std::size_t>(x)];
    }
    std::uint32_t At(int x, int y) const { return const_cast<Bitmap&>(*this).At(x, y); }
};

// Half as wide and high, each pixel the mean of four.
Bitmap Halved(const Bitmap& bitmap);
// Gives clear pixels beside others the colour of those, so that edges stay clean when the picture is scaled.
void SpreadColours(Bitmap& bitmap);

} // namespace Kiln
