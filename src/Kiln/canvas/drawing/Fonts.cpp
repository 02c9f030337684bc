/*
 * Turns text into placed glyphs with HarfBuzz, and glyphs into bitmaps with FreeType. Shape splits
 * a text into runs of one face each; FaceFor picks the face, from our own families first and then
 * from the system, and ShapeRun appends the glyphs. Draw renders such a glyph later, by its face
 * number. These numbers are indices into _faces, where nothing is removed or moved, so they hold
 * as long as the object lives. System fonts are opened when a character first needs them, so
 * shaping may read files.
 */
#include "Kiln/canvas/drawing/Fonts.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <hb-ft.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>

namespace Kiln {

namespace {

// Stands for no face. At most 65,535 faces may be loaded, or an index would equal it.
constexpr std::uint16_t noFace = 0xFFFF;

// Makes a C library's release function the deleter, so that handles are also released when an
// exception is thrown.
template <class T, auto free> using Owned = std::unique_ptr<T, decltype([](T* object) { free(object); })>;

// Whether a character keeps the font of the previous one, like accents, joiners and spaces.
bool KeepsPreviousFont(char32_t character) {
    // A change of font would end the run, and an accent can only be placed on its letter if both
    // are shaped together. 0x300 to 0x36F are combining accents, 0xFE00 to 0xFE0F variation
    // selectors.
    return character == ' ' || character == 0xA0 || (character >= 0x300 && character < 0x370) ||
           (character >= 0x200B && character <= 0x200F) || (character >= 0xFE00 && character <= 0xFE0F);
}

// Files are named "family-script-weight-style".
int WeightOf(const std::string& name) {
    // "baloo-2-latin-700-normal" gives 700, as the piece "2" is too short. Without such a piece
    // the weight is 0.
    for (const auto& piece : Split(name, '-'))
        if (piece.size() == 3 && piece.ends_with("00")) return std::atoi(piece.c_str());
    return 0;
}

// Rates how much a font differs from the style of our own: upright, bold and without serifs.
int Mismatch(const std::string& path) {
    // Each penalty is greater than all smaller ones together, so an upright font beats any italic
    // one. A path with "Serif" but without "Bold" gets 4 + 1 = 5. Folder names count too.
    const auto has = [&](const char* word) { return path.find(word) != std::string::npos; };
    return (has("Italic") || has("Oblique") ? 8 : 0) + (has("Serif") || has("Mono") ? 4 : 0) +
           (has("Condensed") ? 2 : 0) + (has("Bold") ? 0 : 1);
}

std::vector<std::string> FontFilesIn(const std::string& folder) {
    namespace fs = std::filesystem;
    std::vector<std::string> files;
    // Takes the errors that would otherwise be thrown: a missing folder just gives no files.
    std::error_code none;
    for (auto at =
             fs::recursive_directory_iterator(folder, fs::directory_options::skip_permission_denied, none);
         at != fs::recursive_directory_iterator(); at.increment(none)) {
        const auto ending = at->path().extension();
        if (ending == ".woff" || ending == ".ttf" || ending == ".otf" || ending == ".ttc")
            files.push_back(at->path().string());
    }
    // Folders are listed in no particular order. Sorting makes the choice of fonts repeatable.
    std::ranges::sort(files);
    return files;
}

// A white pixel with this alpha, from 0 to 255.
std::uint32_t White(int share) { return static_cast<std::uint32_t>(std::clamp(share, 0, 255)) * 0x01010101U; }

// Returns the glyph with an outline of this many pixels. Its margin must have room for the outline. Draws a
// disc around each pixel of the edge: a line along the edge would turn inside out in narrow holes.
Bitmap Outlined(const Bitmap& glyph, int margin, float outline) {
    // The disc's alpha at each pixel. The alpha of the glyph's pixel at the disc's centre is added to it.
    std::vector<int> disc;
    for (int down = -margin; down <= margin; ++down)
        for (int right = -margin; right <= margin; ++right) {
            // Values may leave the range of a byte, as White clamps only the sum. With an outline
            // of 2, the centre gets 510, a distance of 2 gets 0 and one of 2.5 gets -128, which
            // leaves 127 beside a full pixel: a soft edge.
            const float distance = std::hypot(static_cast<float>(right), static_cast<float>(down));
            disc.push_back(static_cast<int>(std::lround((outline - distance) * 255)));
        }
    Bitmap outlined = glyph;
    for (int y = margin; y < glyph.height - margin; ++y)
        for (int x = margin; x < glyph.width - margin; ++x) {
            const int share = static_cast<int>(glyph.At(x, y) & 255);
            // Neighbours can be read unchecked because Draw calls this only with a margin of at
            // least 1.
            const bool isInside = share == 255 && glyph.At(x - 1, y) && glyph.At(x + 1, y) &&
                                  glyph.At(x, y - 1) && glyph.At(x, y + 1);
            if (share == 0 || isInside) continue;
            const int* more = disc.data();
            for (int down = -margin; down <= margin; ++down) {
                // The disc has 2 * margin + 1 values per row, and both pointers advance through it
                // together.
                std::uint32_t* to = &outlined.At(x - margin, y + down);
                // Takes the maximum, since overlapping discs mustn't add up. White repeats one
                // byte four times, so comparing whole pixels compares their alpha.
                for (int i = 0; i <= 2 * margin; ++i, ++more, ++to)
                    *to = std::max(*to, White(share + *more));
            }
        }
    return outlined;
}

} // namespace

// Declared before _faces in Fonts and so destroyed after them, as FreeType requires.
struct Fonts::Library {
    Library() {
        if (FT_Init_FreeType(&library)) throw Error("Texts can't be drawn: the font library doesn't start.");
    }
    ~Library() { FT_Done_FreeType(library); }
    FT_Library library = nullptr;
};

struct Fonts::Face {
    Face(FT_Library library, const std::string& path) {
        FT_Face opened = nullptr;
        // Index 0 is the first font of a file, the only one used from a .ttc collection.
        if (FT_New_Face(library, path.c_str(), 0, &opened))
            throw IOError("The font " + path + " can't be read.");
        face.reset(opened);
        // Can be released after the constructor, since the shaper keeps its own reference to it,
        // and it keeps one to FreeType's face.
        const Owned<hb_face_t, hb_face_destroy> tables(hb_ft_face_create_referenced(opened));
        shaper.reset(hb_font_create(tables.get()));
    }
    bool Has(char32_t character) const { return FT_Get_Char_Index(face.get(), character) != 0; }

    Owned<FT_FaceRec_, FT_Done_Face> face;
    Owned<hb_font_t, hb_font_destroy> shaper; // measures in the font's own units, not at a certain size
};

// Lines of fonts.txt are like "Korean = baloo-2 jua". "*" is for all other languages.
std::vector<std::string> Fonts::Families(const std::string& folder) {
    const std::string file = folder + "/fonts.txt";
    std::vector<std::string> ofOthers;
    if (!std::filesystem::exists(file)) return ofOthers;
    for (const auto& line : Split(ReadFile(file), '\n')) {
        const auto sign = line.find('=');
        if (line.starts_with('#') || sign == line.npos) continue;
        const auto language = Trim(std::string_view(line).substr(0, sign));
        const auto families = Split(Trim(std::string_view(line).substr(sign + 1)), ' ');
        // The language's own line wins wherever it stands, so "*" is returned only after the whole
        // file has been searched.
        if (language == Language.Value()) return families;
        if (language == "*") ofOthers = families;
    }
    return ofOthers;
}

Fonts::Fonts(const std::string& folder) : _folder(folder), _library(std::make_unique<Library>()) {
    std::vector<OwnFace> faces;
    for (const std::string& path : FontFilesIn(folder)) {
        const std::string name = std::filesystem::path(path).stem().string();
        // An unreadable font of our own ends the constructor with an IOError, while FindSystemFace
        // only logs one of the system's.
        faces.push_back({name, WeightOf(name), Load(path)});
    }
    // One group is enough here, as PutInOrder regroups whatever it finds.
    _own.push_back(std::move(faces));
    PutInOrder();
    _systemFiles = FontFilesIn("/usr/share/fonts");
    // Stable, so fonts of equal rating stay in alphabetical order.
    std::ranges::stable_sort(_systemFiles, {}, &Mismatch);
    const auto letters = FaceFor('a', 700);
    // Without a face the default ascent and descent remain.
    if (letters == noFace) return;
    const auto* main = _faces[letters]->face.get();
    _ascent = static_cast<float>(main->ascender) / main->units_per_EM;
    // FreeType gives the descender as negative below the baseline: -300 of 1000 units becomes 0.3.
    _descent = static_cast<float>(-main->descender) / main->units_per_EM;
}

Fonts::~Fonts() = default;

std::uint16_t Fonts::Load(const std::string& path) {
    _faces.push_back(std::make_unique<Face>(_library->library, path));
    return static_cast<std::uint16_t>(_faces.size() - 1);
}

// Flattens the groups and deals the faces out again, so it can run after each change of language.
// A family takes every remaining face whose name starts with it, so no face lands in two groups.
void Fonts::PutInOrder() {
    _language = Language.Value();
    auto preferred = Families(_folder);
    preferred.emplace_back(); // matches all other families
    std::vector<OwnFace> left;
    for (const auto& family : _own)
        left.insert(left.end(), family.begin(), family.end());
    _own.clear();
    for (const auto& family : preferred) {
        // Stable, because the order within a family decides between equally near weights.
        const auto rest = std::ranges::stable_partition(
            left, [&](const OwnFace& face) { return face.name.starts_with(family); });
        _own.emplace_back(left.begin(), rest.begin());
        left.erase(left.begin(), rest.begin());
    }
}

bool Fonts::Has(char32_t character) const {
    return std::ranges::any_of(_own, [&](const auto& family) {
        return std::ranges::any_of(family, [&](const auto& own) { return _faces[own.face]->Has(character); });
    });
}

std::uint16_t Fonts::FaceFor(char32_t character, int weight) {
    // Sorts again only when a face is needed after the language has changed.
    if (_language != Language.Value()) PutInOrder();
    // Family goes before weight: if the first family has the character only in 400, that is used
    // for 700 even if a later one has 700.
    for (const auto& family : _own) {
        const OwnFace* nearest = nullptr; // face with the nearest weight
        for (const auto& own : family)
            if (_faces[own.face]->Has(character) &&
                (!nearest || std::abs(own.weight - weight) < std::abs(nearest->weight - weight)))
                nearest = &own;
        if (nearest) return nearest->face;
    }
    // Failures are remembered too, so a character that no font has is searched for only once.
    auto [found, isNew] = _systemCharacters.try_emplace(character, noFace);
    if (isNew) found->second = FindSystemFace(character);
    if (found->second != noFace) return found->second;
    return _faces.empty() ? noFace : 0; // draws a box for a missing character
}

std::uint16_t Fonts::FindSystemFace(char32_t character) {
    for (const auto face : _systemFaces)
        if (_faces[face]->Has(character)) return face;
    while (!_systemFiles.empty()) {
        const std::string path = _systemFiles.front();
        // Removed before it is opened, so that a broken file isn't tried again.
        _systemFiles.erase(_systemFiles.begin());
        try {
            const auto face = Load(path);
            // Such a face stays in _faces, but isn't listed for later searches.
            if (!FT_IS_SCALABLE(_faces[face]->face)) continue; // bitmaps of a fixed size
            _systemFaces.push_back(face);
            if (_faces[face]->Has(character)) return face;
        } catch (const IOError& error) {
            WriteLog(LogLevel::Warning, error.what());
        }
    }
    return noFace;
}

std::vector<Glyph> Fonts::Shape(std::string_view text, int weight) {
    std::vector<Glyph> glyphs;
    std::size_t begin = 0;
    std::uint16_t current = noFace;
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        const char32_t character = NextCharacter(text, at);
        // Without a current font, or if that lacks the character, the usual search follows.
        if (current != noFace && KeepsPreviousFont(character) && _faces[current]->Has(character)) continue;
        const auto face = FaceFor(character, weight);
        if (face == current) continue;
        // Ends the run before this character. If two Latin letters precede a Korean one from
        // another font, the runs are bytes 0 to 2 and 2 to 5. The first call has nothing to shape
        // and returns at once.
        ShapeRun(text, begin, start, current, glyphs);
        begin = start;
        current = face;
    }
    ShapeRun(text, begin, text.size(), current, glyphs);
    return glyphs;
}

void Fonts::ShapeRun(std::string_view text, std::size_t begin, std::size_t end, std::uint16_t face,
                     std::vector<Glyph>& glyphs) {
    if (begin == end || face == noFace) return;
    const Owned<hb_buffer_t, hb_buffer_destroy> buffer(hb_buffer_create());
    // Gets the whole text, so that HarfBuzz sees the characters around the run and counts clusters
    // from the text's beginning, as Glyph::character needs.
    hb_buffer_add_utf8(buffer.get(), text.data(), static_cast<int>(text.size()), static_cast<unsigned>(begin),
                       static_cast<int>(end - begin));
    // Takes script and direction from the characters, so it must follow adding them and precede
    // shaping.
    hb_buffer_guess_segment_properties(buffer.get());
    // All digits are equally wide, so that they stay in place while a number counts up or down.
    constexpr hb_feature_t evenDigits{HB_TAG('t', 'n', 'u', 'm'), 1, HB_FEATURE_GLOBAL_START,
                                      HB_FEATURE_GLOBAL_END};
    hb_shape(_faces[face]->shaper.get(), buffer.get(), &evenDigits, 1);

    unsigned count = 0;
    const auto* infos = hb_buffer_get_glyph_infos(buffer.get(), &count);
    const auto* places = hb_buffer_get_glyph_positions(buffer.get(), &count);
    // An advance of 600 in a font with 1000 units becomes 0.6, which is 12 pixels at size 20.
    const float unit = 1.0F / static_cast<float>(_faces[face]->face->units_per_EM);
    for (unsigned i = 0; i < count; ++i)
        glyphs.push_back(
            {face, infos[i].codepoint, infos[i].cluster,
             Vector2{static_cast<float>(places[i].x_offset), static_cast<float>(places[i].y_offset)} * unit,
             static_cast<float>(places[i].x_advance) * unit});
}

GlyphBitmap Fonts::Draw(const Glyph& glyph, float size, float outline, float shift) {
    // FreeType counts in 64ths: 0.25 becomes 16. At 72 dots per inch a point is a pixel.
    const auto fixed = [](float value) { return static_cast<FT_F26Dot6>(std::lround(value * 64)); };
    FT_Face face = _faces[glyph.face]->face.get();
    // Set for each glyph, since all sizes share one face.
    FT_Set_Char_Size(face, 0, fixed(size), 72, 72);
    // An embedded bitmap would have no outline to shift, and hinting would fit the shape to whole
    // pixels. Failures give an empty picture.
    if (FT_Load_Glyph(face, glyph.index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    FT_Outline_Translate(&face->glyph->outline, fixed(shift), 0);
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL)) return {};
    const FT_Bitmap& drawn = face->glyph->bitmap;
    // Spaces, for example, have no pixels.
    if (drawn.rows == 0) return {};
    const int width = static_cast<int>(drawn.width), height = static_cast<int>(drawn.rows);
    // Rounded up, so an outline of 1.5 gets a margin of 2.
    const int margin = static_cast<int>(std::ceil(outline));
    Bitmap bitmap(width + 2 * margin, height + 2 * margin);
    // Rows are found by pitch, which may differ from the width.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            bitmap.At(x + margin, y + margin) = White(drawn.buffer[y * drawn.pitch + x]);
    if (margin > 0) bitmap = Outlined(bitmap, margin, outline);
    // The margin moves the corner left and up: with a margin of 2, left 1 and top 10 become -1 and
    // 12.
    return {std::move(bitmap), face->glyph->bitmap_left - margin, face->glyph->bitmap_top + margin};
}

} // namespace Kiln
