#pragma once

#include "Kiln/canvas/drawing/Atlas.h"
#include "Kiln/canvas/drawing/Fonts.h"

#include <unordered_map>

namespace Kiln {

// Glyphs as they have been drawn, in the atlas.
class GlyphCache {
public:
    struct Item {
        AtlasPart part; // without a texture for spaces
        float left = 0; // of its upper left corner, from the pen, in pixels
        float top = 0;
    };

    GlyphCache(Fonts& fonts, Atlas& atlas) : _fonts(fonts), _atlas(atlas) {}

    // Size and outline are in pixels. The glyph is moved to the right by a part of a pixel.
    const Item& Get(const Glyph& glyph, float size, float outline, float shift = 0);
    void Clear() { _items.clear(); }

private:
    Fonts& _fonts;
    Atlas& _atlas;
    std::unordered_map<std::uint64_t, Item> _items;
};

} // namespace Kiln
