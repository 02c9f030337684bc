#pragma once

#include "Kiln/canvas/drawing/Bitmap.h"
#include "Kiln/objects/Vector.h"
#include "Kiln/streams/Property.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Kiln {

// One shape from a font, placed in a text. Lengths are shares of the font's size.
struct Glyph {
    std::uint16_t face = 0;    // which font file it is from
    std::uint32_t index = 0;   // its index in that font
    std::size_t character = 0; // the byte of the text where its character begins
    Vector2 offset;            // from the pen
    float advance = 0;         // how far it moves the pen
};

// A glyph's picture, white on transparent, and where its upper left corner lies from the pen, in pixels.
struct GlyphBitmap {
    Bitmap bitmap;
    int left = 0;
    int top = 0; // upwards
};

// The fonts of a folder and, for characters that none of them has, those of the system. Each file in the
// folder holds one weight of some characters of a family, and its name begins with the family's. The folder's
// "fonts.txt" says which families each language prefers.
class Fonts {
public:
    // The language of the texts, by its name in fonts.txt.
    static inline Property<std::string> Language;

    // The font families that the language prefers, from the folder's fonts.txt.
    static std::vector<std::string> Families(const std::string& folder);

    explicit Fonts(const std::string& folder);
    ~Fonts();

    // The glyphs for a piece of one line, each character from the first font that has it.
    std::vector<Glyph> Shape(std::string_view text, int weight);
    // Whether one of our own fonts has the character.
    bool Has(char32_t character) const;
    // Draws a glyph, shifted to the right by a fraction of a pixel, and with an outline unless its width is
    // 0. All lengths are in pixels.
    GlyphBitmap Draw(const Glyph& glyph, float size, float outline, float shift);

    // How far a line reaches above and below the pen, as shares of the size.
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; }

private:
    struct Library;
    struct Face;
    struct OwnFace {
        std::string name; // of its file
        int weight = 0;
        std::uint16_t face = 0;
    };

    // Sorts our own faces by family, in the order that the language prefers.
    void PutInOrder();
    std::uint16_t FaceFor(char32_t character, int weight);
    std::uint16_t FindSystemFace(char32_t character);
    std::uint16_t Load(const std::string& path);
    void ShapeRun(std::string_view text, std::size_t begin, std::size_t end, std::uint16_t face,
                  std::vector<Glyph>& glyphs);

    std::string _folder;
    std::unique_ptr<Library> _library;
    std::vector<std::unique_ptr<Face>> _faces;
    std::vector<std::vector<OwnFace>> _own; // our own faces by family, the language's favourites first
    std::string _language;                  // language for which _own is sorted
    std::vector<std::string> _systemFiles;  // system fonts that aren't opened yet
    std::vector<std::uint16_t> _systemFaces;
    std::map<char32_t, std::uint16_t> _systemCharacters; // faces for characters that ours lack
    float _ascent = 1;
    float _descent = 0.3F;
};

} // namespace Kiln
