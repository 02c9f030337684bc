/*
 * Turns pictures and letters into textured quads and hands them to SDL in batches. Begin opens a
 * target, SetPlace sets the matrix, opacity and clip for what follows, the drawing methods add
 * quads, and End sends the rest. Quads gather in _vertices and _indices until the texture or the
 * clip changes, because one SDL_RenderGeometry call has a single texture and clip. Places have y
 * pointing up and are flipped with _targetSize for SDL, whose y points down.
 */
#include "Kiln/canvas/Painter.h"

#include <SDL.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace Kiln {

namespace {

// Clamps first, so that a tint above 1 can't wrap around: 1.2 gives 255, and 0.5 gives 128.
Uint8 Byte(float share) { return static_cast<Uint8>(std::lround(std::clamp(share, 0.0F, 1.0F) * 255)); }

} // namespace

Painter::Painter(SDL_Renderer* renderer, Pictures& pictures, GlyphCache& glyphs)
    : _renderer(renderer), _pictures(pictures), _glyphs(glyphs) {}

Painter::~Painter() = default;

// _clip starts as the whole target, which matches a renderer without a clip. SetPlace relies on
// the two agreeing when it skips an equal clip.
void Painter::Begin(Vector2 targetSize) {
    _targetSize = targetSize;
    _clip = {{0, 0}, targetSize};
    SDL_RenderSetClipRect(_renderer, nullptr);
}

// A new matrix or opacity needs no flush, since waiting quads already hold their final pixels and
// colours. The clip belongs to the renderer, so the quads added under the old one must go out
// before it changes.
void Painter::SetPlace(const Matrix& toPixels, float viewScale, float opacity, const Rect& clip) {
    _place = toPixels;
    _viewScale = viewScale;
    _opacity = opacity;
    if (_clip == clip) return;
    Flush();
    _clip = clip;
    // The upper edge in SDL's coordinates: in a target 600 high, a clip from y 100 to 300 starts
    // at 600 - 300 = 300.
    const SDL_FRect area{clip.min.x, _targetSize.y - clip.Max().y, clip.size.x, clip.size.y};
    const SDL_Rect pixels{static_cast<int>(std::lround(area.x)), static_cast<int>(std::lround(area.y)),
                          static_cast<int>(std::lround(area.w)), static_cast<int>(std::lround(area.h))};
    SDL_RenderSetClipRect(_renderer, &pixels);
}

void Painter::End() {
    Flush();
    SDL_RenderSetClipRect(_renderer, nullptr);
}

// Uses the lengths of the matrix's axes, so turning an object doesn't change the result. With
// uneven scaling the larger one counts, so that neither direction gets too few pixels.
float Painter::PixelsPerUnit() const {
    return std::max(std::hypot(_place.xx, _place.xy), std::hypot(_place.yx, _place.yy));
}

// Returns null for an empty name or an unknown picture; callers then draw nothing.
const AtlasPart* Painter::PartFor(const Picture& picture, const Rect& part, const Rect& place) {
    const PictureInfo* info = picture.name.empty() ? nullptr : _pictures.Find(picture.name);
    if (!info) return nullptr;
    const Vector2 natural = info->size * part.size;
    // How much larger than its own size the picture is shown: half of a picture 100 wide, drawn
    // 100 wide, gives 100 / 50 = 2. A sliced picture counts as 1, because its corners aren't
    // enlarged with the place.
    const float stretch =
        info->IsSliced() ? 1
                         : std::max(std::abs(place.size.x / natural.x), std::abs(place.size.y / natural.y));
    return _pictures.At(picture.name, PixelsPerUnit() * stretch);
}

void Painter::DrawPicture(const Picture& picture, const Rect& place, const Colour& tint) {
    const AtlasPart* texture = PartFor(picture, {{0, 0}, {1, 1}}, place);
    if (!texture) return;
    const PictureInfo& info = *_pictures.Find(picture.name);
    if (info.IsSliced()) {
        DrawSliced(info, *texture, place, tint);
    } else {
        DrawPiece(*texture, {{0, 0}, {texture->width, texture->height}}, place, tint);
    }
}

void Painter::DrawPart(const Picture& picture, const Rect& part, const Rect& place, const Colour& tint) {
    const AtlasPart* texture = PartFor(picture, part, place);
    if (!texture) return;
    const Vector2 size{texture->width, texture->height};
    // The part is given in shares with y up, but texels count from the top. The lowest quarter,
    // from 0 to 0.25, therefore starts at 0.75 of the height.
    DrawPiece(*texture, {Vector2{part.min.x, 1 - part.Max().y} * size, part.size * size}, place, tint);
}

// Puts the turn into _place for a single DrawPicture call, so that rounding and the choice of
// pixels see the turned matrix. The old matrix must be restored for whatever the same object draws
// next.
void Painter::DrawTurned(const Picture& picture, Vector2 centre, Vector2 size, float degrees,
                         const Colour& tint) {
    const Matrix before = _place;
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    const float c = std::cos(angle), s = std::sin(angle);
    _place = _place * Matrix{c, s, -s, c, {centre.x, centre.y, 0}};
    DrawPicture(picture, {size * -0.5F, size}, tint);
    _place = before;
}

// Corners keep their size, edges stretch along themselves, and the middle both ways. Borders shrink together
// where there is no room for them.
void Painter::DrawSliced(const PictureInfo& info, const AtlasPart& texture, const Rect& place,
                         const Colour& tint) {
    // With borders of 30 on both sides and a place 40 wide, this is 40 / 60, so each border takes
    // 20. The lower limit of 1 avoids dividing by 0 when there are no borders in this direction.
    const float fitX = std::min(1.0F, place.size.x / std::max(1.0F, info.left + info.right));
    const float fitY = std::min(1.0F, place.size.y / std::max(1.0F, info.top + info.bottom));
    // One factor for both directions keeps the corners' proportions.
    const float fit = std::min(fitX, fitY);
    const std::array xs{place.min.x, place.min.x + info.left * fit, place.Max().x - info.right * fit,
                        place.Max().x};
    // From top to bottom, to run in step with the texel rows in vs.
    const std::array ys{place.Max().y, place.Max().y - info.top * fit, place.min.y + info.bottom * fit,
                        place.min.y};
    // Borders are in units and the texture in texels. The texel borders ignore the fit: a shrunken
    // corner still shows its whole picture.
    const float texelsX = texture.width / info.size.x, texelsY = texture.height / info.size.y;
    const std::array us{0.0F, info.left * texelsX, texture.width - info.right * texelsX, texture.width};
    const std::array vs{0.0F, info.top * texelsY, texture.height - info.bottom * texelsY, texture.height};
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 3; ++column)
            DrawPiece(texture, {{us[column], vs[row]}, {us[column + 1] - us[column], vs[row + 1] - vs[row]}},
                      {{xs[column], ys[row + 1]}, {xs[column + 1] - xs[column], ys[row] - ys[row + 1]}},
                      tint);
}

// The piece is in texels from the texture's upper left. A place without width or height is
// dropped, which also skips slices for which no room is left.
void Painter::DrawPiece(const AtlasPart& texture, const Rect& piece, const Rect& place, const Colour& tint) {
    if (place.size.x <= 0 || place.size.y <= 0) return;
    const auto toPixel = [&](float x, float y) {
        Vector2 pixel = _place.Apply({x, y, 0}).XY();
        // Whole pixels keep upright edges sharp and let neighbours meet.
        if (IsUpright()) pixel = {std::round(pixel.x), std::round(pixel.y)};
        return Vector2{pixel.x, _targetSize.y - pixel.y};
    };
    const Vector2 from = piece.min, to = piece.Max();
    // Clockwise from the upper left, the order that AddQuad's triangles expect.
    AddQuad(texture,
            {{toPixel(place.min.x, place.Max().y), from},
             {toPixel(place.Max().x, place.Max().y), {to.x, from.y}},
             {toPixel(place.Max().x, place.min.y), to},
             {toPixel(place.min.x, place.min.y), {from.x, to.y}}},
            tint);
}

void Painter::DrawGlyph(const Glyph& glyph, Vector2 pen, float size, float outline, const Colour& colour) {
    // Letters are drawn for their size at rest. While an object grows or shrinks they are stretched, or every
    // step would need letters of its own.
    const float pixels = PixelsPerUnit();
    // An object scaled to nothing has no letters to show, and the logarithm below needs a value
    // above 0.
    if (pixels <= 0) return;
    // Rounds the object's own scale to a power of two. With a view scale of 2, 2.6 pixels a unit
    // give 2, and 3 pixels give 4, so a growing text needs new letters only once per doubling.
    const float raster = _viewScale * std::exp2(std::round(std::log2(pixels / _viewScale)));
    const auto& item = _glyphs.Get(glyph, size * raster, outline * raster);
    if (!item.part.texture) return;

    const float width = item.part.width, height = item.part.height;
    // Letters at exactly their raster size, neither turned nor mirrored, go on whole pixels, one
    // texel to a pixel, which keeps them sharp.
    if (IsUpright() && std::abs(pixels - raster) < 0.001F * raster && _place.xx > 0 && _place.yy > 0) {
        const Vector2 at = _place.Apply({pen.x, pen.y, 0}).XY();
        const float left = std::round(at.x) + item.left;
        const float top = _targetSize.y - std::round(at.y) - item.top;
        AddQuad(item.part,
                {{{left, top}, {0, 0}},
                 {{left + width, top}, {width, 0}},
                 {{left + width, top + height}, {width, height}},
                 {{left, top + height}, {0, height}}},
                colour);
        return;
    }
    // Other letters are placed in units, so that the matrix can turn and stretch them. Dividing by
    // the raster undoes the scale at which they were drawn.
    const auto corner = [&](float x, float y) {
        const Vector2 at =
            _place.Apply({pen.x + (item.left + x) / raster, pen.y + (item.top - y) / raster, 0}).XY();
        return Corner{{at.x, _targetSize.y - at.y}, {x, y}};
    };
    AddQuad(item.part, {corner(0, 0), corner(width, 0), corner(width, height), corner(0, height)}, colour);
}

// Leaves out quads that are fully transparent or whose bounding box is outside the clip, before
// they can force a change of texture.
void Painter::AddQuad(const AtlasPart& texture, const Corner (&corners)[4], const Colour& tint) {
    const SDL_Color colour{Byte(tint.r), Byte(tint.g), Byte(tint.b), Byte(tint.a * _opacity)};
    if (colour.a == 0) return;
    const auto [left, right] =
        std::minmax({corners[0].pixel.x, corners[1].pixel.x, corners[2].pixel.x, corners[3].pixel.x});
    const auto [top, bottom] =
        std::minmax({corners[0].pixel.y, corners[1].pixel.y, corners[2].pixel.y, corners[3].pixel.y});
    if (right <= _clip.min.x || left >= _clip.Max().x || bottom <= _targetSize.y - _clip.Max().y ||
        top >= _targetSize.y - _clip.min.y)
        return;

    // Must come before the new texture is stored, since Flush draws the waiting quads with
    // _texture.
    if (_texture != texture.texture) Flush();
    _texture = texture.texture;
    const int first = static_cast<int>(_vertices.size());
    // SDL wants shares of the whole texture: texel 28 of a part at x 100 in a texture 512 wide is
    // 128 / 512 = 0.25.
    for (const Corner& corner : corners)
        _vertices.push_back({{corner.pixel.x, corner.pixel.y},
                             colour,
                             {(texture.x + corner.texel.x) / texture.textureWidth,
                              (texture.y + corner.texel.y) / texture.textureHeight}});
    // Two triangles that share the diagonal from corner 0 to corner 2. Indices count from the
    // start of the batch, hence the offset.
    for (const int corner : {0, 1, 2, 0, 2, 3})
        _indices.push_back(first + corner);
}

// Clearing keeps the vectors' memory for the next batch.
void Painter::Flush() {
    if (!_vertices.empty())
        SDL_RenderGeometry(_renderer, _texture, _vertices.data(), static_cast<int>(_vertices.size()),
                           _indices.data(), static_cast<int>(_indices.size()));
    _vertices.clear();
    _indices.clear();
}

} // namespace Kiln
