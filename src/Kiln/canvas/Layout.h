#pragma once

#include "Kiln/objects/Component.h"
#include "Kiln/objects/Vector.h"

#include <vector>

namespace Kiln {

// Something that gives rectangles their size or place. It works shortly before the screen is drawn or
// touched, once for all that has changed by then.
class LayoutPart : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    // Takes its object's size from what is in it; called from the innermost objects outwards.
    virtual void Fit() {}
    // Places the children; called from the outermost objects inwards.
    virtual void Arrange() {}
};

// Puts all layouts in order, or those of an object and below, where code needs the result at once.
void RefreshLayout();
void ForceLayout(const SceneObject& object);

// Gives an object the size that its children in a layout, its text or its picture want.
class FitContent : public LayoutPart {
public:
    static void Describe(ClassInfo& info);
    void Fit() override;

    bool Width = true;
    bool Height = true;
    Vector2 Margins;  // added on both sides
    float Widest = 0; // a text that wants more may shrink; 0 is as wide as it likes
};

// How an object takes part in its parent's layout.
class LayoutElement : public Component {
public:
    static void Describe(ClassInfo& info);

    bool Ignore = false;
    float Grow = 0; // its share of the room that is left over
};

// Base of layouts: their children keep their sizes, unless a field says otherwise, and get their places.
// Animate something inside of such a child, not the child itself.
class LayoutGroup : public LayoutPart {
public:
    static void Describe(ClassInfo& info);

    // The size that just holds all children.
    virtual Vector2 ContentSize() const = 0;

    Vector2 Padding;           // free on the left and right, and above and below
    Vector2 Align{0.5F, 0.5F}; // where the children stand in a larger rectangle: [0, 1] is its upper left

protected:
    // The children that take part.
    std::vector<SceneObject*> Members() const;
    // The lower left corner of a block of that size.
    Vector2 CornerFor(Vector2 content) const;
    static void Place(SceneObject& child, Vector2 corner);
};

// Children beside each other, or below each other.
class LineLayout : public LayoutGroup {
public:
    static void Describe(ClassInfo& info);

    Vector2 ContentSize() const override;
    void Arrange() override;

    float Spacing = 0;
    bool Stretch = false; // as high as the row, or as wide as the column

private:
    virtual bool IsVertical() const = 0;
    // Lengths along the line and across it.
    float Along(Vector2 size) const { return IsVertical() ? size.y : size.x; }
    float Across(Vector2 size) const { return IsVertical() ? size.x : size.y; }
    Vector2 Size(float along, float across) const {
        return IsVertical() ? Vector2{across, along} : Vector2{along, across};
    }
    void StretchMembers(const std::vector<SceneObject*>& members) const;
};
class HorizontalLayout : public LineLayout {
    bool IsVertical() const override { return false; }
};
class VerticalLayout : public LineLayout {
    bool IsVertical() const override { return true; }
};

// Children of one size in rows, from the upper left on.
class GridLayout : public LayoutGroup {
public:
    static void Describe(ClassInfo& info);

    Vector2 ContentSize() const override;
    void Arrange() override;

    Vector2 Cell{100, 100};
    Vector2 Spacing;
    int Columns = 0; // 0: as many as fit in

private:
    int ColumnCount() const;
};

} // namespace Kiln
