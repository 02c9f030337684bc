#pragma once

#include "Kiln/objects/Component.h"
#include "Kiln/objects/Vector.h"

#include <vector>

namespace Kiln {

// Base of components that size or place rectangles. They run together shortly before the screen is drawn or
// touched, not at each change.
class LayoutPart : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    // Fits its object's size to the content. Called from the innermost objects outwards.
    virtual void Fit() {}
    // Places the children; called from the outermost objects inwards.
    virtual void Arrange() {}
};

// Runs all active layouts, or every layout of an object and below, for code that needs the result at once.
void RefreshLayout();
void ForceLayout(const SceneObject& object);

// Gives its object the size that its text, its picture or the children in its layout need.
class FitContent : public LayoutPart {
public:
    static void Describe(ClassInfo& info);
    void Fit() override;

    bool Width = true;
    bool Height = true;
    float Widest = 0; // greatest width, 0 for no limit; a text that needs more may shrink
};

// How an object takes part in its parent's layout.
class LayoutElement : public Component {
public:
    static void Describe(ClassInfo& info);

    bool Ignore = false;
    float Grow = 0; // weight for sharing the room left by the others; 0 keeps its size
};

// Base of layouts. They place their children each time they run, and may resize them: animate an object
// inside a child, not the child itself.
class LayoutGroup : public LayoutPart {
public:
    static void Describe(ClassInfo& info);

    // The size that just holds all children.
    virtual Vector2 ContentSize() const = 0;

    Vector2 Padding;           // free space: x on the left and right, y above and below
    Vector2 Align{0.5F, 0.5F}; // where the children stand in a larger rectangle: [0, 1] is its upper left

protected:
    // The children that the layout places.
    std::vector<SceneObject*> Members() const;
    // Where the lower left corner of content of this size belongs.
    Vector2 CornerFor(Vector2 content) const;
    static void Place(SceneObject& child, Vector2 corner);
};

// Places children in a row or a column.
class LineLayout : public LayoutGroup {
public:
    static void Describe(ClassInfo& info);

    Vector2 ContentSize() const override;
    void Arrange() override;

    float Spacing = 0;
    bool Stretch = false; // makes children as high as the row, or as wide as the column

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

// Places children in rows of equal cells, from the upper left on.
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
