/*
 * Looks a glyph up under a key made of everything that changes its pixels, and draws it into the
 * atlas only on a miss.
 */
#include "Kiln/canvas/drawing/GlyphCache.h"

#include <cmath>

namespace Kiln {

const GlyphCache::Item& GlyphCache::Get(const Glyph& glyph, float size, float outline, float shift) {
    // Quarters of a pixel are fine enough.
    const auto quarters = [](float value) { return static_cast<std::uint64_t>(std::lround(value * 4)); };
    // From the lowest bit, shift has 2 bits, outline 12, size 16 and index 22. A shift of 0.75 is
    // stored as 3; 1 would spill into the outline.
    const std::uint64_t key = static_cast<std::uint64_t>(glyph.face) << 52 |
                              static_cast<std::uint64_t>(glyph.index) << 30 | quarters(size) << 14 |
                              quarters(outline) << 2 | quarters(shift);
    const auto [found, isNew] = _items.try_emplace(key);
    Item& item = found->second;
    if (!isNew) return item;
    const GlyphBitmap drawn = _fonts.Draw(glyph, size, outline, shift);
    // The blank item stays in the map, so it isn't drawn again.
    if (drawn.bitmap.pixels.empty()) return item;
    item = {_atlas.Add(drawn.bitmap), static_cast<float>(drawn.left), static_cast<float>(drawn.top)};
    return item;
}

} // namespace Kiln
