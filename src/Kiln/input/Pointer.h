#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/objects/Vector.h"

namespace Kiln {

// The state of a finger or the mouse.
struct PointerEvent {
    Vector2 position; // in pixels of the window, from its lower left corner
    Vector2 delta;    // since the last event
    Vector2 pressedAt;
    bool isDown = false;
    bool canClick = false; // false once the press has become a drag
};

// Which of several quick taps an object accepts.
enum class QuickTaps {
    Each,
    First,        // only the first, because a second one would undo or repeat it
    OnNext,       // each, even if the last tap was on another object of this kind
    OnNextInTime, // like OnNext, but on another object only after some time of tapping
    None          // none, because the action is expensive or can't be undone
};

// Components with these interfaces get the pointer events of their object. A press goes to the front object
// under the finger, or to its nearest ancestor that takes presses. A finger that slides while it is down
// leaves one object and enters the next; without a press, nothing is entered.
struct IPointerDown {
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown(const PointerEvent& event) = 0;
};
struct IPointerUp {
    virtual ~IPointerUp() = default;
    virtual void OnPointerUp(const PointerEvent& event) = 0;
};
struct IPointerEnter {
    virtual ~IPointerEnter() = default;
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
};
struct IPointerExit {
    virtual ~IPointerExit() = default;
    virtual void OnPointerExit(const PointerEvent& event) = 0;
};
// Pressed and released on the same object.
struct IPointerClick {
    virtual ~IPointerClick() = default;
    virtual void OnPointerClick(const PointerEvent& event) = 0;
    virtual QuickTaps TakesQuickTaps() const { return QuickTaps::Each; }
};
struct IPointerDrag {
    virtual ~IPointerDrag() = default;
    // Called when a finger touches the object. Returns whether this stopped the object's motion: then the
    // touch isn't a tap.
    virtual bool OnCaught() { return false; }
    // Called when the wheel turns over the object, by notches to the right and up. Returns false if the
    // object doesn't scroll that way.
    virtual bool OnWheel(Vector2) { return false; }
    virtual void OnDragBegin(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnDragEnd(const PointerEvent&) {}
};

// Streams of the pointer events of an object, for code outside its components.
Stream<PointerEvent> PointerDowns(SceneObject& object);
Stream<PointerEvent> PointerUps(SceneObject& object);
Stream<PointerEvent> PointerEnters(SceneObject& object);
Stream<PointerEvent> PointerExits(SceneObject& object);
Stream<PointerEvent> PointerClicks(SceneObject& object);

} // namespace Kiln
