#pragma once

#include "Kiln/canvas/Graphic.h"
#include "Kiln/canvas/drawing/TextLayout.h"

namespace Kiln {

// A text in its object's rectangle, with tags such as <color=orange> and <b>.
class Text : public Graphic {
public:
    static void Describe(ClassInfo& info);

    void Draw(Painter& painter) const override;
    Vector2 PreferredSize() const override;

    const std::string& GetText() const { return _text; }
    void SetText(const std::string& text);
    // Sets the extra space between letters, in hundredths of their size.
    void SetLetterSpacing(float spacing);
    // Sets the width of the outline around the letters, in units.
    void SetOutline(float width);
    // The text without its tags.
    const std::string& VisibleText() const { return Shaped().visible; }
    // The area of the letters, in the object's coordinates, and whether it fits: even at its smallest size, a
    // text may be too large.
    Rect Written() const;
    bool HasRoom() const;

private:
    // Drops the cached letters and layout.
    void Reshape();
    const ShapedText& Shaped() const;
    const TextLayout& Layout() const;

    std::string _text;
    float _size = 42;
    float _smallest = 0; // smallest size to which a text shrinks to fit its rectangle; 0: never shrinks
    int _weight = 700;
    float _outline = 0; // width of the outline around the letters, in units
    Colour _outlineColour{0x4A / 255.0F, 0x28 / 255.0F, 0x12 / 255.0F, 1};
    TextAlign _align = TextAlign::Center;
    TextPlace _place = TextPlace::Middle;
    bool _wraps = false;
    float _lineHeight = 1.2F; // as a multiple of the letters' size
    float _letterSpacing = 0;

    // Made when needed, and kept until the text or its room changes.
    mutable std::optional<ShapedText> _shaped;
    mutable std::optional<TextLayout> _layout;
    mutable Vector2 _room;
};

} // namespace Kiln
