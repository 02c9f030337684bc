/*
 * Turns a tagged string into drawn letters in two cached steps: Shaped makes the letters, and
 * Layout places them in the object's rectangle and may shrink them. Drawing and measuring both
 * start from these caches, so a change to the text, spacing or outline must go through Reshape,
 * which drops them. Both steps take their fonts from the current Screen, which must exist by then.
 */
#include "Kiln/canvas/Text.h"

#include "Kiln/canvas/Screen.h"
#include "Kiln/canvas/drawing/Painter.h"
#include "Kiln/objects/Class.h"

namespace Kiln {

static const Listed<Text> listed;

void Text::Describe(ClassInfo& info) {
    Class<Text>(info)
        .Base<Graphic>()
        .Field("Text", &Text::_text)
        .Field("Size", &Text::_size)
        .Field("Smallest", &Text::_smallest)
        .Field("Weight", &Text::_weight)
        .Field("Outline", &Text::_outline)
        .Field("OutlineColour", &Text::_outlineColour)
        .Field("Align", &Text::_align)
        .Field("Place", &Text::_place)
        .Field("Wrap", &Text::_wraps)
        .Field("LineHeight", &Text::_lineHeight)
        .Operation("SetText", &Text::SetText);
}

void Text::SetText(const std::string& text) {
    if (_text == text) return;
    _text = text;
    Reshape();
}

void Text::SetLetterSpacing(float spacing) {
    if (_letterSpacing == spacing) return;
    _letterSpacing = spacing;
    Reshape();
}

void Text::SetOutline(float width) {
    if (_outline == width) return;
    _outline = width;
    Reshape();
}

void Text::Reshape() {
    _shaped.reset();
    _layout.reset();
    Changed();
}

const ShapedText& Text::Shaped() const {
    if (_shaped) return *_shaped;
    _shaped = ShapedText::From(Screen::Current().GetFonts(), _text, _size, _weight);
    for (auto& letter : _shaped->letters) {
        // Gaps are fractions of the letter's size: a spacing of 5 gives 0.05, and an outline of
        // 4.2 at size 42 adds 0.1 to each space.
        letter.gap = _letterSpacing / 100;
        if (letter.character == ' ') letter.gap += _outline / _size; // outlines cover part of a space
    }
    return *_shaped;
}

// Made again when the rectangle has changed its size, which no setter here reports. The smallest
// size becomes a limit for the scale: 21 for a size of 42 gives 0.5, and 1 rules out shrinking.
const TextLayout& Text::Layout() const {
    const Vector2 room = Bounds().size;
    if (_layout && _room == room) return *_layout;
    const TextRules rules{_align, _place, _wraps, _lineHeight, _smallest > 0 ? _smallest / _size : 1};
    _layout = TextLayout::Of(Shaped(), Screen::Current().GetFonts(), rules, room);
    _room = room;
    return *_layout;
}

// The values of align and place count halves of the spare room: with 100 to spare, an align of 1
// leaves 50 on the left. As y points up, the share for the lower side is turned round. If the text
// is too large, the spare room is negative and the area reaches beyond the rectangle.
Rect Text::Written() const {
    const Rect room = Bounds();
    const Vector2 size = Layout().size;
    const Vector2 spare = room.size - size;
    const float right = static_cast<float>(_align) / 2;
    const float down = static_cast<float>(_place) / 2;
    return {room.min + Vector2{spare.x * right, spare.y * (1 - down)}, size};
}

// Tolerates an overflow of less than 2 units on each axis.
bool Text::HasRoom() const {
    constexpr float hardlySeen = 2;
    const Vector2 spare = Bounds().size - Layout().size;
    return spare.x > -hardlySeen && spare.y > -hardlySeen;
}

void Text::Draw(Painter& painter) const {
    if (_text.empty()) return;
    const auto& letters = Shaped().letters;
    const TextLayout& layout = Layout();
    const Rect bounds = Bounds();
    // Pens count downwards from the upper left corner, while y points up in the object, hence the
    // minus below.
    const Vector2 corner{bounds.min.x, bounds.Max().y};
    const auto drawAll = [&](float outline, const Colour& colour, bool usesOwnColours) {
        for (std::size_t i = 0; i < letters.size(); ++i) {
            const auto& letter = letters[i];
            if (letter.character == '\n' || letter.character == ' ') continue;
            const float size = letter.size * layout.scale;
            const Vector2 pen =
                corner + Vector2{layout.pens[i].x, -layout.pens[i].y} + letter.glyph.offset * size;
            painter.DrawGlyph(letter.glyph, pen, size, outline,
                              usesOwnColours && letter.colour ? *letter.colour : colour);
        }
    };
    // Draws all outlines first, so that none covers a neighbouring letter.
    Colour outlineColour = _outlineColour;
    // Lets the outline fade together with the letters.
    outlineColour.a *= GetColour().a;
    if (_outline > 0) drawAll(_outline * layout.scale, outlineColour, false);
    drawAll(0, GetColour(), true);
}

// A text that may shrink is measured without its limit, since Layout would report the size already
// fitted to the present rectangle. Only a wrapping text needs the room, for its line breaks.
Vector2 Text::PreferredSize() const {
    if (_smallest <= 0) return Layout().size; // cached, because layouts ask before each drawing
    const TextRules rules{_align, _place, _wraps, _lineHeight};
    const Vector2 room = _wraps ? Bounds().size : Vector2();
    return TextLayout::Of(Shaped(), Screen::Current().GetFonts(), rules, room).size;
}

} // namespace Kiln
