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
    void SetSize(Vector2 size);

private:
    Kiln::Picture _picture;
    Vector2 _size;              // the picture's own where it is 0
    Vector2 _pivot{0.5F, 0.5F}; // the share of the picture that lies on the object: [0.5, 0] stands on it
};

} // namespace Kiln
