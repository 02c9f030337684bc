#pragma once

#include "Kiln/canvas/drawing/Fonts.h"
#include "Kiln/canvas/drawing/RichText.h"

namespace Kiln {

// The glyphs of a text, before they are laid out.
struct ShapedText {
    struct Letter {
        Glyph glyph;
        char32_t character = 0;
        std::optional<Colour> colour;
        float size = 1; // in units, before the text is shrunk to fit
        float gap = 0;  // extra space after it, as a multiple of the size
    };
    std::string visible; // without tags
    std::vector<Letter> letters;

    static ShapedText From(Fonts& fonts, const std::string& richText, float size, int weight);
};

enum class TextAlign { Left, Center, Right };
enum class TextPlace { Top, Middle, Bottom };

struct TextRules {
    TextAlign align = TextAlign::Center;
    TextPlace place = TextPlace::Middle;
    bool wraps = false;
    float lineHeight = 1.2F; // as a multiple of the letters' size
    float smallest = 1;      // the share of its size to which the text may shrink to fit
};

// Where each letter of a text stands in a rectangle.
struct TextLayout {
    struct Line {
        std::size_t begin = 0; // index of its first letter
        std::size_t end = 0;
        float width = 0;
        float height = 0;
        float ascent = 0;
    };
    std::vector<Line> lines;
    std::vector<Vector2> pens; // pen position of each letter, from the rectangle's upper left corner
    float scale = 1;
    Vector2 size; // of the text itself

    static TextLayout Of(const ShapedText& text, const Fonts& fonts, const TextRules& rules, Vector2 room);
};

} // namespace Kiln
