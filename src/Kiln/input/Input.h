#pragma once

#include "Kiln/input/Pointer.h"
#include "Kiln/streams/Property.h"

#include <functional>
#include <limits>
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
// Some taps are meant for what is no longer there: quick ones when the one before has put something else
// under the finger, and those on what has just opened by itself or on a list that runs. They do nothing,
// unless they become a swipe. What takes clicks says which quick taps can be for it.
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

    // Something opens by itself: the player's next taps are still meant for what was there, until he has
    // paused for so many seconds, or for the longest time that he can be kept waiting.
    void AwaitPause(double seconds, double longest = std::numeric_limits<double>::infinity());

    // Told in every frame in which the player does anything, or holds a finger on the screen.
    const Subject<bool> Used;

    // The device's back key, or Escape, was released in this frame.
    bool BackKeyReleased() const { return _backKeyReleased; }
    bool IsPointerDown() const { return _pointer.isDown; }
    const PointerEvent& Pointer() const { return _pointer; }

    // What takes a click, before it hears of it.
    const Subject<Ref<SceneObject>> Clicked;

    void SetFocus(Ref<ITextTarget> target);

private:
    enum class Kind { Press, Move, Release, Loss, BackKey, Text, EraseBack, Submit, Presence };
    struct Notice {
        Kind kind;
        Vector2 position;
        std::string text;
    };

    void Deliver(const Notice& notice);
    void Press(Vector2 position);
    void Move(Vector2 position);
    void Release(Vector2 position);
    void Lose();
    void Hover(SceneObject* object);
    void DragOn();
    void NoteTap();
    void EndPress();
    void EndTouch();
    // Whether the finger taps on what it has tapped just before, or on the next of its kind.
    bool GoesOn(QuickTaps kind) const;
    // Whether a press so many seconds after the last one is meant for something that isn't there any more.
    bool IsStray(double pause) const;

    HitTest _hitTest;
    std::vector<Notice> _waiting;
    PointerEvent _pointer;
    std::vector<Ref<SceneObject>> _hovered; // the object under the finger and its ancestors
    Ref<SceneObject> _pressTarget;          // took the press
    Ref<SceneObject> _clickTarget;          // would take the click
    Ref<SceneObject> _dragTarget;
    bool _isDragging = false;
    double _pressTime = -1;
    double _liftTime = -1;
    bool _isStray = false; // until it becomes a swipe
    struct {
        double time = -1; // of its press
        Vector2 position;
        Ref<SceneObject> target; // took the press
        QuickTaps kind = QuickTaps::OnIt;
        int inARow = 0;       // on things of that kind
    } _lastTap;               // that counted, or stopped a list
    double _pauseAwaited = 0; // by what has opened by itself
    double _awaitedUntil = 0;
    bool _backKeyReleased = false;
    Ref<ITextTarget> _focus;
};

} // namespace Kiln
