/*
 * Draws one picture around its object's place, stretched to the rectangle that Bounds works out
 * from size and pivot.
 */
#include "Kiln/canvas/Sprite.h"

#include "Kiln/canvas/Screen.h"
#include "Kiln/canvas/drawing/Painter.h"
#include "Kiln/objects/Class.h"

namespace Kiln {

static const Listed<Sprite> listed;

void Sprite::Describe(ClassInfo& info) {
    Class<Sprite>(info)
        .Base<Graphic>()
        .Field("Picture", &Sprite::_picture)
        .Field("Size", &Sprite::_size)
        .Field("Pivot", &Sprite::_pivot)
        .Operation("SetPicture", &Sprite::SetPicture);
}

void Sprite::Draw(Painter& painter) const { painter.DrawPicture(_picture, Bounds(), GetColour()); }

// A pivot of [0.5, 0] and a size of 100 x 200 put the lower left corner at [-50, 0]. Only if both
// sides are 0 does the picture's own size count.
Rect Sprite::Bounds() const {
    const Vector2 size = _size == Vector2() ? Screen::SizeOf(_picture) : _size;
    return {size * _pivot * -1, size};
}

void Sprite::SetPicture(const Kiln::Picture& picture) {
    if (_picture == picture) return;
    _picture = picture;
    Changed();
}

} // namespace Kiln
