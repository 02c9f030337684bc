#include "Kiln/canvas/drawing/Painter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace Kiln {

namespace {

// The nearest pixel corner. Points half way between two are frequent, but never quite exact: the tolerance
// rounds them all the same way.
Vector2 Whole(Vector2 point) {
    constexpr float half = 0.5F + 1.0F / 64;
    return {std::floor(point.x + half), std::floor(point.y + half)};
}

} // namespace

void Painter::Begin(Texture* target, Vector2 targetSize) {
    _targetSize = targetSize;
    _clip = {0, 0, static_cast<int>(targetSize.x), static_cast<int>(targetSize.y)};
    _device.Begin(target);
}

void Painter::SetPlace(const Matrix& toPixels, float viewScale, float opacity, const Rect& clip) {
    _place = toPixels;
    _viewScale = viewScale;
    _opacity = opacity;
    const auto whole = [](float value) { return static_cast<int>(std::lround(value)); };
    const PixelRect pixels{whole(clip.min.x), whole(_targetSize.y - clip.Max().y), whole(clip.Max().x),
                           whole(_targetSize.y - clip.min.y)};
    if (_clip == pixels) return;
    Flush();
    _clip = pixels;
    _device.SetClip(pixels);
}

void Painter::End() { Flush(); }

float Painter::PixelsPerUnit() const {
    return std::max(std::hypot(_place.xx, _place.xy), std::hypot(_place.yx, _place.yy));
}

Vector2 Painter::ToPixel(Vector2 point) const {
    const Vector3 pixel = _place.Apply({point.x, point.y, 0});
    return {pixel.x, _targetSize.y - pixel.y};
}

bool Painter::IsScaled() const { return std::abs(PixelsPerUnit() / _viewScale - 1) > 0.001F; }

const AtlasPart* Painter::PartFor(const Picture& picture, Vector2 wholeSize) {
    if (wholeSize.x <= 0 || wholeSize.y <= 0) return nullptr;
    // A scaled object is usually being animated, so its size won't last.
    const bool willLast = !IsScaled();
    const float scale = willLast ? _viewScale : PixelsPerUnit();
    const AtlasPart* part = _pictures.At(picture.name, wholeSize * (scale / _stretch), willLast);
    return part && part->texture ? part : nullptr; // the texture is null if it couldn't be made
}

void Painter::DrawPicture(const Picture& picture, const Rect& place, const Colour& tint) {
    const PictureInfo* info = Find(picture);
    if (!info) return;
    const AtlasPart* part = PartFor(picture, info->IsSliced() ? info->size : place.size);
    if (!part) return;
    if (info->IsSliced()) {
        DrawSliced(*info, *part, place, tint);
    } else {
        DrawPiece(*part, {{0, 0}, part->texels.size}, place, tint);
    }
}

void Painter::DrawPart(const Picture& picture, const Rect& part, const Rect& place, const Colour& tint) {
    if (!Find(picture) || part.size.x <= 0 || part.size.y <= 0) return;
    const AtlasPart* whole = PartFor(picture, {place.size.x / part.size.x, place.size.y / part.size.y});
    if (!whole) return;
    const Vector2 size = whole->texels.size;
    DrawPiece(*whole, {Vector2{part.min.x, 1 - part.Max().y} * size, part.size * size}, place, tint);
}

void Painter::DrawTurned(const Picture& picture, Vector2 centre, Vector2 size, float degrees,
                         const Colour& tint) {
    const Matrix before = _place;
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    const float c = std::cos(angle), s = std::sin(angle);
    _place = _place * Matrix{c, s, -s, c, {centre.x, centre.y, 0}};
    DrawPicture(picture, {size * -0.5F, size}, tint);
    _place = before;
}

// Corners keep their size, edges stretch along themselves, and the middle both ways. Without room for the
// borders, all of them shrink by the same factor. If the place is too narrow, the picture also gets lower, so
// that a bar begins as a dot.
void Painter::DrawSliced(const PictureInfo& info, const AtlasPart& picture, Rect place, const Colour& tint) {
    const float fitWide = std::min(1.0F, place.size.x / std::max(1.0F, info.left + info.right));
    const float fitHigh = std::min(1.0F, place.size.y / std::max(1.0F, info.top + info.bottom));
    const float fit = std::min(fitWide, fitHigh);
    if (fit <= 0) return;
    const Vector2 size{place.size.x, place.size.y * fit / fitHigh};
    place = {place.Centre() - size * 0.5F, size};
    const std::array xs{place.min.x, place.min.x + info.left * fit, place.Max().x - info.right * fit,
                        place.Max().x};
    const std::array ys{place.Max().y, place.Max().y - info.top * fit, place.min.y + info.bottom * fit,
                        place.min.y};
    const Vector2 whole = picture.texels.size;
    const Vector2 texels{whole.x / info.size.x, whole.y / info.size.y};
    const std::array us{0.0F, info.left * texels.x, whole.x - info.right * texels.x, whole.x};
    const std::array vs{0.0F, info.top * texels.y, whole.y - info.bottom * texels.y, whole.y};
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 3; ++column)
            DrawPiece(picture, {{us[column], vs[row]}, {us[column + 1] - us[column], vs[row + 1] - vs[row]}},
                      {{xs[column], ys[row + 1]}, {xs[column + 1] - xs[column], ys[row] - ys[row + 1]}},
                      tint);
}

void Painter::DrawPiece(const AtlasPart& picture, Rect piece, Rect place, const Colour& tint) {
    if (!IsUpright()) {
        if (piece.size.x <= 0 || piece.size.y <= 0) return; // the borders leave nothing between them
        AddSoftEdges(picture, piece, place);
    }
    Vector2 corner = ToPixel({place.min.x, place.Max().y});
    Vector2 right = ToPixel(place.Max()) - corner;
    Vector2 down = ToPixel(place.min) - corner;
    if (IsUpright()) {
        // Whole pixels keep edges sharp and let neighbours meet.
        const Vector2 far = Whole(corner + right + down);
        corner = Whole(corner);
        right = {far.x - corner.x, 0};
        down = {0, far.y - corner.y};
    }
    Add(*picture.texture, {corner, right, down, {picture.texels.min + piece.min, piece.size}, tint});
}

// Extends a piece at the picture's edge by the frame around it, in which the picture fades out.
void Painter::AddSoftEdges(const AtlasPart& picture, Rect& piece, Rect& place) {
    constexpr float frame = 1.45F;
    const Vector2 end = picture.texels.size - piece.Max();
    const Vector2 before{piece.min.x <= 0 ? frame : 0, piece.min.y <= 0 ? frame : 0};
    const Vector2 after{end.x < 0.01F ? frame : 0, end.y < 0.01F ? frame : 0};
    const Vector2 perTexel{place.size.x / piece.size.x, place.size.y / piece.size.y};
    place.min = place.min - Vector2{before.x, after.y} * perTexel; // texels are counted downwards
    place.size = place.size + (before + after) * perTexel;
    piece.min = piece.min - before;
    piece.size = piece.size + before + after;
}

void Painter::DrawGlyph(const Glyph& glyph, Vector2 pen, float size, float outline, const Colour& colour) {
    const float pixels = PixelsPerUnit();
    if (pixels <= 0) return;
    if (IsUpright() && !IsScaled() && _stretch == 1 && _place.xx > 0 && _place.yy > 0) {
        // Vertically, letters are placed on whole pixels. Horizontally, they are placed on quarters of a
        // pixel, because small letters would be spaced unevenly otherwise.
        const Vector2 at = ToPixel(pen);
        const float x = std::round(at.x * 4) / 4;
        const float column = std::floor(x);
        const auto& item = _glyphs.Get(glyph, size * pixels, outline * pixels, x - column);
        if (!item.part.texture) return;
        const Vector2 letter = item.part.texels.size;
        const Vector2 corner{column + item.left, Whole(at).y - item.top};
        Add(*item.part.texture, {corner, {letter.x, 0}, {0, letter.y}, item.part.texels, colour});
        return;
    }
    // Scaling an object or resizing the window stretches letters: otherwise each step would need new ones.
    const float drawnAt = _viewScale / _stretch * std::exp2(std::round(std::log2(pixels / _viewScale)));
    const auto& item = _glyphs.Get(glyph, size * drawnAt, outline * drawnAt);
    if (!item.part.texture) return;
    const Vector2 letter = item.part.texels.size * (1 / drawnAt);
    const Vector2 from = pen + Vector2{item.left, item.top} * (1 / drawnAt);
    const Vector2 corner = ToPixel(from);
    const Vector2 right = ToPixel(from + Vector2{letter.x, 0}) - corner;
    const Vector2 down = ToPixel(from - Vector2{0, letter.y}) - corner;
    Add(*item.part.texture, {corner, right, down, item.part.texels, colour});
}

void Painter::Add(const Texture& texture, Quad quad) {
    quad.tint.a *= _opacity;
    if (quad.tint.a <= 0) return;
    const Vector2 half{(std::abs(quad.right.x) + std::abs(quad.down.x)) / 2,
                       (std::abs(quad.right.y) + std::abs(quad.down.y)) / 2};
    const Vector2 centre = quad.corner + (quad.right + quad.down) * 0.5F;
    const auto f = [](int value) { return static_cast<float>(value); };
    if (centre.x + half.x <= f(_clip.left) || centre.x - half.x >= f(_clip.right) ||
        centre.y + half.y <= f(_clip.top) || centre.y - half.y >= f(_clip.bottom))
        return;
    if (_texture != &texture) Flush();
    _texture = &texture;
    _quads.push_back(quad);
}

void Painter::Flush() {
    if (!_quads.empty()) _device.Draw(*_texture, _quads);
    _quads.clear();
}

} // namespace Kiln
