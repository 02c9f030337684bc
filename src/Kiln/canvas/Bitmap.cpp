/*
 * Resizes a picture by weighted means, first along its rows and then along its columns. SourcesFor
 * works out the weights for one direction, and ResizedAndTurned applies the same ones to each row.
 */
#include "Kiln/canvas/Bitmap.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace Kiln {

namespace {

// Which pixels of a line make up one of the new line, and how much each counts.
struct Sources {
    int first = 0;
    std::vector<float> shares;
};

std::vector<Sources> SourcesFor(int oldLength, int newLength) {
    const float step = static_cast<float>(oldLength) / static_cast<float>(newLength);
    // When shrinking, the range grows with the step so that no old pixel is skipped; when
    // enlarging, it spans just the nearest neighbours. From 4 to 2 pixels, step and reach are 2
    // and the first centre is 0.5, so pixels 0 to 2 get 0.75, 0.75 and 0.25.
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
        // The range may be cut off at the picture's edge, so the shares are scaled to a sum of 1;
        // otherwise the brightness would change.
        for (float& share : sources.shares)
            share /= sum;
    }
    return all;
}

// Resizes the rows and turns the picture on its side, so that doing it twice resizes the columns too.
Bitmap ResizedAndTurned(const Bitmap& bitmap, int width) {
    const auto sources = SourcesFor(bitmap.width, width);
    Bitmap turned(bitmap.height, width);
    for (int y = 0; y < bitmap.height; ++y)
        for (int x = 0; x < width; ++x) {
            const Sources& from = sources[static_cast<std::size_t>(x)];
            // Starting at 0.5 makes the cast below round to the nearest value instead of down.
            std::array sum{0.5F, 0.5F, 0.5F, 0.5F};
            for (std::size_t i = 0; i < from.shares.size(); ++i) {
                const std::uint32_t pixel = bitmap.At(from.first + static_cast<int>(i), y);
                for (std::size_t part = 0; part < 4; ++part)
                    sum[part] += static_cast<float>(pixel >> (8 * part) & 255) * from.shares[i];
            }
            std::uint32_t pixel = 0;
            for (std::size_t part = 0; part < 4; ++part)
                pixel |= static_cast<std::uint32_t>(sum[part]) << (8 * part);
            turned.At(y, x) = pixel;
        }
    return turned;
}

} // namespace

Bitmap Resized(const Bitmap& bitmap, int width, int height) {
    if (width == bitmap.width && height == bitmap.height) return bitmap;
    return ResizedAndTurned(ResizedAndTurned(bitmap, width), height);
}

} // namespace Kiln
