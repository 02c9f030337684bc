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

// Turns what the finger and the keys do into calls of the components they are for. What arrives between two
// frames is delivered at the beginning of the next one, in order. There is one at a time.
//
// Stray taps, and those that stop a list which runs, do nothing unless they become a swipe.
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
    // By so many notches to the right and up; trackpads turn it by parts of one.
    void TurnWheelAt(Vector2 position, Vector2 notches) {
        _waiting.push_back({Kind::Wheel, position, {}, notches});
    }
    // Nobody will hear where the finger is lifted, as in another window: what it does ends here, without a
    // click.
    void LoseFinger() { _waiting.push_back({Kind::Loss, {}, {}}); }
    void ReleaseBackKey() { _waiting.push_back({Kind::BackKey, {}, {}}); }
    void TypeText(std::string text) { _waiting.push_back({Kind::Text, {}, std::move(text)}); }
    void EraseBack() { _waiting.push_back({Kind::EraseBack, {}, {}}); }
    void Submit() { _waiting.push_back({Kind::Submit, {}, {}}); }

    // The player is there, though nothing hears of it: a key is held, or another window comes to the front.
    void NotePresence() { _waiting.push_back({Kind::Presence, {}, {}}); }

    void Deliver();

    StrayTaps strayTaps;

    // Told in every frame in which the player does anything, or holds a finger on the screen.
    const Subject<bool> Used;

    // The device's back key, or Escape, was released in this frame.
    bool BackKeyReleased() const { return _backKeyReleased; }
    bool IsPointerDown() const { return _pointer.isDown; }
    // The latest press was stray, and no swipe has come of it.
    bool IsStray() const { return _isStray; }
    const PointerEvent& Pointer() const { return _pointer; }

    // What takes a click, before it hears of it.
    const Subject<Ref<SceneObject>> Clicked;

    void SetFocus(Ref<ITextTarget> target);

private:
    enum class Kind { Press, Move, Release, Wheel, Loss, BackKey, Text, EraseBack, Submit, Presence };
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
    void Lose();
    void Hover(SceneObject* object);
    void DragOn();
    void EndPress();
    void EndTouch();

    HitTest _hitTest;
    std::vector<Notice> _waiting;
    PointerEvent _pointer;
    std::vector<Ref<SceneObject>> _hovered; // the object under the finger and its ancestors
    Ref<SceneObject> _pressTarget;          // took the press
    Ref<SceneObject> _clickTarget;          // would take the click
    Ref<SceneObject> _dragTarget;
    bool _isDragging = false;
    bool _isStray = false; // until it becomes a swipe
    bool _backKeyReleased = false;
    Ref<ITextTarget> _focus;
};

} // namespace Kiln
