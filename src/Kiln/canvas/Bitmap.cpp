#include "Kiln/canvas/Bitmap.h"

#include <algorithm>

namespace Kiln {

namespace {

// Adds up colours, each counting as much as it can be seen.
struct Mean {
    std::uint32_t count = 0, a = 0, r = 0, g = 0, b = 0;

    void Add(std::uint32_t pixel) {
        const std::uint32_t alpha = pixel >> 24;
        ++count;
        a += alpha;
        r += alpha * (pixel >> 16 & 255);
        g += alpha * (pixel >> 8 & 255);
        b += alpha * (pixel & 255);
    }
    std::uint32_t Colour() const {
        if (a == 0) return 0;
        const std::uint32_t half = a / 2;
        return (r + half) / a << 16 | (g + half) / a << 8 | (b + half) / a;
    }
    std::uint32_t Pixel() const { return (a + count / 2) / count << 24 | Colour(); }
};

} // namespace

Bitmap Halved(const Bitmap& bitmap) {
    Bitmap half(std::max(1, (bitmap.width + 1) / 2), std::max(1, (bitmap.height + 1) / 2));
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            Mean mean;
            for (const int dy : {0, 1})
                for (const int dx : {0, 1})
                    mean.Add(bitmap.At(std::min(2 * x + dx, bitmap.width - 1),
                                       std::min(2 * y + dy, bitmap.height - 1)));
            half.At(x, y) = mean.Pixel();
        }
    return half;
}

void SpreadColours(Bitmap& bitmap) {
    const Bitmap from = bitmap;
    for (int y = 0; y < bitmap.height; ++y)
        for (int x = 0; x < bitmap.width; ++x) {
            if (from.At(x, y) >> 24 != 0) continue;
            Mean mean;
            for (int j = std::max(0, y - 1); j <= std::min(y + 1, bitmap.height - 1); ++j)
                for (int i = std::max(0, x - 1); i <= std::min(x + 1, bitmap.width - 1); ++i)
                    mean.Add(from.At(i, j));
            bitmap.At(x, y) = mean.Colour();
        }
}

} // namespace Kiln
