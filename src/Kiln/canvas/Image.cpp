/*
 * Draws a picture into its object's rectangle: whole, in part or as tiles. Draw chooses the way by
 * Repeat and the fill, after KeepShape may have made the rectangle smaller. The setters ask for a
 * redraw only if the value differs.
 */
#include "Kiln/canvas/Image.h"

#include "Kiln/canvas/Screen.h"
#include "Kiln/canvas/drawing/Painter.h"
#include "Kiln/objects/Class.h"

#include <algorithm>
#include <cmath>

namespace Kiln {

static const Listed<Image> listed;

void Image::Describe(ClassInfo& info) {
    Class<Image>(info)
        .Base<Graphic>()
        .Field("Picture", &Image::_picture)
        .Field("Fill", &Image::_fill)
        .Field("FillFrom", &Image::FillFrom)
        .Field("KeepShape", &Image::KeepShape)
        .Field("Repeat", &Image::Repeat)
        .Operation("SetPicture", &Image::SetPicture)
        .Operation("SetFill", &Image::SetFill);
}

void Image::Draw(Painter& painter) const {
    const PictureInfo* info = painter.Find(_picture);
    if (!info || _fill <= 0) return;
    Rect place = Bounds();
    if (KeepShape) {
        // The smaller ratio makes both directions fit: a picture of 200 x 100 in a place of 300 x
        // 300 is scaled by 1.5 to 300 x 150.
        const Vector2 size = info->size * std::min(place.size.x / info->size.x, place.size.y / info->size.y);
        place = {place.Centre() - size * 0.5F, size};
    }
    // Tiles ignore a partial fill; only a fill of 0 hides them, by the return above.
    if (Repeat) return DrawRepeated(painter, place, info->size);
    if (_fill == 1) return painter.DrawPicture(_picture, place, GetColour());

    const bool isWide = FillFrom == Side::Left || FillFrom == Side::Right;
    const Vector2 share = isWide ? Vector2{_fill, 1} : Vector2{1, _fill};
    const bool fromEnd = FillFrom == Side::Right || FillFrom == Side::Top;
    // The top is the far end, as y grows upwards. With a fill of 0.25 from the right, start is
    // 0.75, so the last quarter of the picture is drawn in the last quarter of the place.
    const Vector2 start = fromEnd ? Vector2{1, 1} - share : Vector2{0, 0};
    const Rect shown{place.min + place.size * start, place.size * share};
    // Sliced pictures aren't cut but shrunk: a bar keeps its round end.
    if (info->IsSliced()) return painter.DrawPicture(_picture, shown, GetColour());
    painter.DrawPart(_picture, {start, share}, shown, GetColour());
}

void Image::DrawRepeated(Painter& painter, const Rect& place, Vector2 size) const {
    // Only the fraction matters, and floor keeps it from being negative: -0.25 becomes 0.75. So
    // the first tile starts at the edge or less than one tile before it, and no gap appears.
    const Vector2 shift{_offset.x - std::floor(_offset.x), _offset.y - std::floor(_offset.y)};
    for (float y = -shift.y * size.y; y < place.size.y; y += size.y)
        for (float x = -shift.x * size.x; x < place.size.x; x += size.x) {
            // Tiles at the edges are cut off.
            const Vector2 from{std::max(x, 0.0F), std::max(y, 0.0F)};
            const Vector2 to{std::min(x + size.x, place.size.x), std::min(y + size.y, place.size.y)};
            // The visible part in shares of the tile: if a tile 100 wide starts at -30, inside is
            // 0.3 and share is 0.7.
            const Vector2 inside{(from.x - x) / size.x, (from.y - y) / size.y};
            const Vector2 share{(to.x - from.x) / size.x, (to.y - from.y) / size.y};
            painter.DrawPart(_picture, {inside, share}, {place.min + from, to - from}, GetColour());
        }
}

Vector2 Image::PreferredSize() const { return Screen::SizeOf(_picture); }

void Image::SetPicture(const Kiln::Picture& picture) {
    if (_picture == picture) return;
    _picture = picture;
    Changed();
}

void Image::SetFill(float share) {
    // Clamped before the comparison, so that going from 1 to 1.5 counts as no change.
    share = std::clamp(share, 0.0F, 1.0F);
    if (_fill == share) return;
    _fill = share;
    Changed();
}

void Image::SetOffset(Vector2 offset) {
    if (_offset == offset) return;
    _offset = offset;
    Changed();
}

} // namespace Kiln
