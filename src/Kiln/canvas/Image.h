#pragma once

#include "Kiln/canvas/Graphic.h"
#include "Kiln/canvas/Picture.h"

namespace Kiln {

// A picture that fills its object's rectangle.
class Image : public Graphic, public IPictureHolder {
public:
    // From which side a part of it is shown.
    enum class Side { Left, Right, Bottom, Top };

    static void Describe(ClassInfo& info);

    void Draw(Painter& painter) const override;
    Vector2 PreferredSize() const override;

    const Kiln::Picture& GetPicture() const { return _picture; }
    void SetPicture(const Kiln::Picture& picture) override;
    // How much of it is shown, from 0 to 1.
    void SetFill(float share);
    // Moves the repeated picture, in shares of its size.
    void SetOffset(Vector2 offset);

    bool KeepShape = false; // as large as fits in, without stretching it to another shape
    bool Repeat = false;    // beside each other at its own size, instead of stretched
    Side FillFrom = Side::Left;

private:
    void DrawRepeated(Painter& painter, const Rect& place, Vector2 size) const;

    Kiln::Picture _picture;
    float _fill = 1;
    Vector2 _offset;
};

} // namespace Kiln
