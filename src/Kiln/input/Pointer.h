#pragma once

#include "Kiln/objects/Ref.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/objects/Vector.h"

namespace Kiln {

// A finger or the mouse, and where it stands.
struct PointerEvent {
    Vector2 position; // in pixels of the window, from its lower left corner
    Vector2 delta;    // since the last event
    Vector2 pressedAt;
    Ref<SceneObject> pressed; // what it went down on
    bool isDown = false;
    bool canClick = false; // the press has not become a drag
};

// Which taps a thing takes from a finger that taps quickly.
enum class QuickTaps {
    Each,
    First,        // a second one would undo or repeat what that did
    OnNext,       // each, also when the next thing of its kind has come up in its place
    OnNextInTime, // the same, once the finger has gone on for a while
    None          // it is dear, or can't be taken back
};

// Components with these interfaces hear of pointers on their object. A press is for the front object that
// was hit or its nearest ancestor that takes presses. A finger that slides on while it is down leaves one
// object and enters the next; nothing is entered while no finger is down.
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
    // A finger comes down on it. True if it was running by itself: then the touch stops it, and is no tap.
    virtual bool OnCaught() { return false; }
    // The wheel turns over it, by so many notches to the right and up. False if it doesn't run that way.
    virtual bool OnWheel(Vector2) { return false; }
    virtual void OnDragBegin(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnDragEnd(const PointerEvent&) {}
};

// Streams of the pointer events of an object, for code that is no component of it.
Stream<PointerEvent> PointerDowns(SceneObject& object);
Stream<PointerEvent> PointerUps(SceneObject& object);
Stream<PointerEvent> PointerEnters(SceneObject& object);
Stream<PointerEvent> PointerExits(SceneObject& object);
Stream<PointerEvent> PointerClicks(SceneObject& object);

} // namespace Kiln
