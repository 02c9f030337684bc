#pragma once

#include "Kiln/input/Pointer.h"
#include "Kiln/objects/Event.h"

namespace Kiln {

// Shows a part of larger content, which a finger or the mouse wheel moves. After a drag, the content runs on,
// slows down, and swings back if it is beyond its end.
class ScrollView : public Component, public IPointerDrag {
public:
    static void Describe(ClassInfo& info);

    void OnEnabled() override;
    void OnFrame() override;
    // A disabled view doesn't get OnDragEnd.
    void OnDisabled() override { _isDragged = false; }
    bool OnCaught() override;
    bool OnWheel(Vector2 notches) override;
    void OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;

    // The scroll position, from (0, 0) at the lower left end to (1, 1) at the upper right one.
    Vector2 Position() const;
    void SetPosition(Vector2 position);
    void Stop() { _velocity = {}; }
    // Scrolls to the upper left end when it is next enabled.
    void ScrollToStartWhenEnabled() { _scrollsToStart = true; }

    Ref<SceneObject> Content;
    bool Horizontal = false;
    bool Vertical = true;
    float Slowing = 0.135F; // the share of its speed that is left after a second
    Event<Vector2> OnMoved;

private:
    // How far the content can move on each axis, and how far it must move back from beyond its end.
    Vector2 Room() const;
    Vector2 Overscroll() const;
    void MoveBy(Vector2 distance);

    Vector2 _velocity; // units a second
    Vector2 _dragged;  // since the last frame
    bool _isDragged = false;
    bool _scrollsToStart = false;
};

} // namespace Kiln
