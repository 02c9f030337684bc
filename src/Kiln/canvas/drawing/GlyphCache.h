#pragma once

#include "Kiln/canvas/drawing/Atlas.h"
#include "Kiln/canvas/drawing/Fonts.h"

#include <unordered_map>

namespace Kiln {

// Draws each glyph into the atlas once for each size.
class GlyphCache {
public:
    struct Item {
        AtlasPart part; // its texture is null for spaces
        float left = 0; // position of its upper left corner from the pen, in pixels
        float top = 0;
    };

    GlyphCache(Fonts& fonts, Atlas& atlas) : _fonts(fonts), _atlas(atlas) {}

    // Size and outline are in pixels. The shift moves the glyph to the right by a fraction of a pixel.
    const Item& Get(const Glyph& glyph, float size, float outline, float shift = 0);
    void Clear() { _items.clear(); }

private:
    Fonts& _fonts;
    Atlas& _atlas;
    std::unordered_map<std::uint64_t, Item> _items;
};

} // namespace Kiln
