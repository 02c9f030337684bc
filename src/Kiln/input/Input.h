#pragma once

#include "Kiln/input/StrayTaps.h"
#include "Kiln/streams/Property.h"

#include <functional>
#include <string>
#include <vector>

namespace Kiln {

class Graphic;

// A component that takes typed text while it has the focus.
struct ITextTarget {
    virtual ~ITextTarget() = default;
    virtual void OnText(const std::string& text) = 0;
    virtual void OnEraseBack() = 0;
    virtual void OnSubmit() = 0;
    virtual void OnFocusLost() = 0;
};

// Passes touch, wheel and key events to the components concerned. Events that arrive between two frames are
// delivered in order at the beginning of the next one. There is one Input at a time.
//
// Stray taps (see StrayTaps.h) and taps that stop a scrolling list do nothing, unless they become a swipe.
class Input {
public:
    // The foremost touchable graphic at a point of the window, or null.
    using HitTest = std::function<Graphic*(Vector2 position)>;

    explicit Input(HitTest hitTest);
    ~Input();
    Input(const Input&) = delete;
    Input& operator=(const Input&) = delete;

    static Input& Current();

    void PressAt(Vector2 position) { _waiting.push_back({Kind::Press, position, {}}); }
    void MoveTo(Vector2 position) { _waiting.push_back({Kind::Move, position, {}}); }
    void ReleaseAt(Vector2 position) { _waiting.push_back({Kind::Release, position, {}}); }
    // Positive notches are to the right and up. Trackpads send fractions of a notch.
    void TurnWheelAt(Vector2 position, Vector2 notches) {
        _waiting.push_back({Kind::Wheel, position, {}, notches});
    }
    // Ends a press or drag without a click, because its release won't be reported, for example when the
    // window loses the focus.
    void CancelPress() { _waiting.push_back({Kind::Cancel, {}, {}}); }
    void ReleaseBackKey() { _waiting.push_back({Kind::BackKey, {}, {}}); }
    void TypeText(std::string text) { _waiting.push_back({Kind::Text, {}, std::move(text)}); }
    void EraseBack() { _waiting.push_back({Kind::EraseBack, {}, {}}); }
    void Submit() { _waiting.push_back({Kind::Submit, {}, {}}); }

    // Reports only that the player is there, for example because a key was pressed or the focus changed.
    void NotePresence() { _waiting.push_back({Kind::Presence, {}, {}}); }

    void Deliver();

    StrayTaps strayTaps;

    // Sends in every frame in which the player does anything, or holds a finger on the screen.
    const Subject<bool> Used;

    // The device's back key, or Escape, was released in this frame.
    bool BackKeyReleased() const { return _backKeyReleased; }
    bool IsPointerDown() const { return _pointer.isDown; }
    // Whether the latest press was stray and hasn't become a swipe.
    bool IsStray() const { return _isStray; }
    const PointerEvent& Pointer() const { return _pointer; }

    // Sends the object that takes a click, before its components get the click.
    const Subject<Ref<SceneObject>> Clicked;

    void SetFocus(Ref<ITextTarget> target);

private:
    enum class Kind { Press, Move, Release, Wheel, Cancel, BackKey, Text, EraseBack, Submit, Presence };
    struct Notice {
        Kind kind;
        Vector2 position;
        std::string text;
        Vector2 notches;
    };

    void Deliver(const Notice& notice);
    void Press(Vector2 position);
    void Move(Vector2 position);
    void Release(Vector2 position);
    void TurnWheel(Vector2 position, Vector2 notches);
    void Cancel();
    void Hover(SceneObject* object);
    void DragOn();
    void EndPress();
    void EndTouch();

    HitTest _hitTest;
    std::vector<Notice> _waiting;
    PointerEvent _pointer;
    std::vector<Ref<SceneObject>> _hovered; // the object under the finger and its ancestors
    Ref<SceneObject> _pressTarget;          // the object that took the press
    Ref<SceneObject> _clickTarget;          // the object that would take the click
    Ref<SceneObject> _dragTarget;
    bool _isDragging = false;
    bool _isStray = false; // the press is ignored, unless it becomes a swipe
    bool _backKeyReleased = false;
    Ref<ITextTarget> _focus;
};

} // namespace Kiln
