#pragma once

#include "Kiln/canvas/Graphic.h"
#include "Kiln/canvas/Picture.h"

namespace Kiln {

// A picture in the world. Its object needs no rectangle.
class Sprite : public Graphic, public IPictureHolder {
public:
    static void Describe(ClassInfo& info);

    void Draw(Painter& painter) const override;
    Rect Bounds() const override;

    const Kiln::Picture& GetPicture() const { return _picture; }
    void SetPicture(const Kiln::Picture& picture) override;

private:
    Kiln::Picture _picture;
    Vector2 _size;              // 0 for the picture's own size
    Vector2 _pivot{0.5F, 0.5F}; // point of the picture at the object's place; [0.5, 0] is its lower middle
};

} // namespace Kiln
