#include "Kiln/canvas/drawing/Bitmap.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace Kiln {

namespace {

// The pixels of an old line that make up one pixel of the new line, and their weights.
struct Sources {
    int first = 0;
    std::vector<float> shares;
};

std::vector<Sources> SourcesFor(int oldLength, int newLength) {
    const float step = static_cast<float>(oldLength) / static_cast<float>(newLength);
    const float reach = std::max(1.0F, step);
    std::vector<Sources> all(static_cast<std::size_t>(newLength));
    for (int i = 0; i < newLength; ++i) {
        Sources& sources = all[static_cast<std::size_t>(i)];
        const float centre = (static_cast<float>(i) + 0.5F) * step - 0.5F;
        sources.first = std::max(0, static_cast<int>(std::ceil(centre - reach)));
        const int last = std::min(oldLength - 1, static_cast<int>(std::floor(centre + reach)));
        float sum = 0;
        for (int at = sources.first; at <= last; ++at)
            sum += sources.shares.emplace_back(1 - std::abs(static_cast<float>(at) - centre) / reach);
        for (float& share : sources.shares)
            share /= sum;
    }
    return all;
}

// Vector types for handling all four channels of a pixel at once.
using Parts = float __attribute__((vector_size(16)));
using PartBytes = std::uint8_t __attribute__((vector_size(4)));

Parts PartsOf(std::uint32_t pixel) { return __builtin_convertvector(std::bit_cast<PartBytes>(pixel), Parts); }

std::uint32_t PixelOf(Parts parts) {
    return std::bit_cast<std::uint32_t>(__builtin_convertvector(parts, PartBytes));
}

// Resizes the rows and transposes the picture, so that doing it twice resizes the columns too.
Bitmap ResizedAndTransposed(const Bitmap& bitmap, int width) {
    const auto sources = SourcesFor(bitmap.width, width);
    Bitmap transposed(bitmap.height, width);
    for (int y = 0; y < bitmap.height; ++y)
        for (int x = 0; x < width; ++x) {
            const Sources& from = sources[static_cast<std::size_t>(x)];
            const std::uint32_t* pixels =
                &bitmap.pixels[static_cast<std::size_t>(y * bitmap.width + from.first)];
            Parts sum{0.5F, 0.5F, 0.5F, 0.5F};
            for (const float share : from.shares)
                sum += PartsOf(*pixels++) * share;
            transposed.At(y, x) = PixelOf(sum);
        }
    return transposed;
}

} // namespace

Bitmap Resized(Bitmap bitmap, int width, int height) {
    if (width == bitmap.width && height == bitmap.height) return bitmap;
    return ResizedAndTransposed(ResizedAndTransposed(bitmap, width), height);
}

} // namespace Kiln
