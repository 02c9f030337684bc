#pragma once

#include "Kiln/canvas/Graphic.h"
#include "Kiln/canvas/Picture.h"

namespace Kiln {

// A picture that fills its object's rectangle.
class Image : public Graphic, public IPictureHolder {
public:
    // The side at which a partly shown picture begins.
    enum class Side { Left, Right, Bottom, Top };

    static void Describe(ClassInfo& info);

    void Draw(Painter& painter) const override;
    Vector2 PreferredSize() const override;

    const Kiln::Picture& GetPicture() const { return _picture; }
    void SetPicture(const Kiln::Picture& picture) override;
    // Sets how much of the picture is shown, from 0 to 1.
    void SetFill(float share);
    // Shifts the repeated picture, in shares of its size.
    void SetOffset(Vector2 offset);

    bool KeepShape = false; // fits the picture into the rectangle without distorting it
    bool Repeat = false;    // tiles the picture at its own size instead of stretching it
    Side FillFrom = Side::Left;

private:
    void DrawRepeated(Painter& painter, const Rect& place, Vector2 size) const;

    Kiln::Picture _picture;
    float _fill = 1;
    Vector2 _offset;
};

} // namespace Kiln
