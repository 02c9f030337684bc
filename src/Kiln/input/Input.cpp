/*
 * Turns the events that gathered since the last frame into calls of the pointer interfaces on
 * scene objects. Deliver takes the waiting notices in order, and the handlers share the state of a
 * single pointer. A press finds its targets by a hit test, moves may turn it into a drag, which
 * rules out the click, and a release or cancel ends it and clears the targets. Typed text goes to
 * the focused target instead.
 */
#include "Kiln/input/Input.h"

#include "Kiln/base/Log.h"
#include "Kiln/canvas/Graphic.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/canvas/View.h"
#include "Kiln/streams/Scheduler.h"

#include <algorithm>
#include <utility>

namespace Kiln {

namespace {

Input* current = nullptr;

float PixelsPerUnit() { return View::Of(designSize, {}, ScreenSize().Value()).scale; }

// The distance in pixels at which a press becomes a drag. It has a minimum, because hands tremble as much in
// a small window.
float DragDistance() { return std::max(24 * PixelsPerUnit(), 14.0F); }

QuickTaps TakenBy(const Ref<SceneObject>& target) {
    const auto* clicked = target ? target->Get<IPointerClick>() : nullptr;
    return clicked ? clicked->TakesQuickTaps() : QuickTaps::Each;
}

// Calls every active component of the object that has the interface. An error is logged.
template <class Interface>
void Tell(const Ref<SceneObject>& object, void (Interface::*function)(const PointerEvent&),
          const PointerEvent& event) {
    // Targets may be null, so callers needn't check. In the loop each component is tested just
    // before its call, because an earlier listener may have destroyed or disabled it.
    if (!object) return;
    const auto components = object->Components();
    for (const auto& component : components) {
        auto* listener = dynamic_cast<Interface*>(component.get());
        if (!listener || component->IsDestroyed() || !component->IsActive()) continue;
        RunSafely("a pointer event of " + component->Info().name, [&] { (listener->*function)(event); });
    }
}

// The object or its nearest ancestor with an active component that has the interface.
template <class Interface> SceneObject* FindListener(SceneObject* object) {
    for (; object; object = object->Parent())
        for (const auto& component : object->Components())
            if (dynamic_cast<Interface*>(component.get()) && component->IsActive()) return object;
    return nullptr;
}

} // namespace

Input::Input(HitTest hitTest) : _hitTest(std::move(hitTest)) { current = this; }

Input::~Input() { current = nullptr; }

Input& Input::Current() {
    if (!current) throw InvalidOperationError("There is no input.");
    return *current;
}

void Input::Deliver() {
    // The flag lasts from one Deliver to the next, so a released back key is seen for one frame.
    _backKeyReleased = false;
    if (_pointer.isDown || !_waiting.empty()) Used.Publish(true);
    // The list is emptied first: events that listeners add during the delivery wait for the next
    // call and don't disturb this loop.
    for (const auto& notice : std::exchange(_waiting, {}))
        Deliver(notice);
}

void Input::Deliver(const Notice& notice) {
    switch (notice.kind) {
    case Kind::Press:
        Press(notice.position);
        break;
    case Kind::Move:
        Move(notice.position);
        break;
    case Kind::Release:
        Release(notice.position);
        break;
    case Kind::Wheel:
        TurnWheel(notice.position, notice.notches);
        break;
    case Kind::Cancel:
        Cancel();
        break;
    case Kind::BackKey:
        _backKeyReleased = true;
        break;
    case Kind::Text:
        if (_focus) _focus->OnText(notice.text);
        break;
    case Kind::EraseBack:
        if (_focus) _focus->OnEraseBack();
        break;
    case Kind::Submit:
        if (_focus) _focus->OnSubmit();
        break;
    case Kind::Presence:
        // Nothing to pass on: by waiting in the list, the notice has already made Deliver publish
        // Used.
        break;
    }
}

void Input::Press(Vector2 position) {
    // A second press is ignored until the first one has ended.
    if (_pointer.isDown) return;
    Graphic* hit = _hitTest(position);
    SceneObject* object = hit ? &hit->Object() : nullptr;
    _pointer = {position, {}, position, true, true};
    _pressTarget = FindListener<IPointerDown>(object);
    _clickTarget = FindListener<IPointerClick>(object);
    // An object that takes only clicks still counts as pressed, so that strayTaps can compare it
    // with the target of the last tap.
    if (!_pressTarget) _pressTarget = _clickTarget;
    _dragTarget = FindListener<IPointerDrag>(object);
    _isDragging = false;
    const double now = MainThreadUnscaled().Now();
    const Vector2 place = position * (1 / PixelsPerUnit());
    auto* moving = _dragTarget ? _dragTarget->Get<IPointerDrag>() : nullptr;
    const bool isCaught = moving && moving->OnCaught();
    if (isCaught) strayTaps.Note({now, place});
    // A touch that stopped a moving object is stray in any case, so strayTaps isn't asked and only
    // gets the note above.
    _isStray = isCaught || strayTaps.IsStray({now, place, _pressTarget, TakenBy(_clickTarget)});
    if (_isStray) {
        // Without these targets the press leads to no click. _dragTarget stays, so that Move can
        // still make a swipe of it.
        _pressTarget = _clickTarget = nullptr;
        return;
    }
    // The focus stays only if the press is on the focused target or inside it.
    if (_focus && (!object || object->GetInParents<ITextTarget>() != _focus.Get())) SetFocus(nullptr);
    // Hover comes before the press, so an object is entered before it hears OnPointerDown.
    Hover(object);
    Tell(_pressTarget, &IPointerDown::OnPointerDown, _pointer);
}

void Input::Move(Vector2 position) {
    if (!_pointer.isDown) return; // without a press, nothing can be dragged or entered
    _pointer.delta = position - _pointer.position;
    _pointer.position = position;
    if (_isStray) {
        // A stray press stays silent until the finger has gone far enough for a drag. DragOn uses
        // the same distance, so the drag begins with this very move.
        if ((position - _pointer.pressedAt).Length() < DragDistance()) return;
        _isStray = false;
        _pressTarget = _dragTarget; // the press goes to what is dragged
        Tell(_pressTarget, &IPointerDown::OnPointerDown, _pointer);
    }
    DragOn();
    Graphic* hit = _hitTest(position);
    Hover(hit ? &hit->Object() : nullptr);
}

void Input::DragOn() {
    if (!_dragTarget) return;
    if (!_isDragging) {
        // At a scale of 2 the finger must travel 48 pixels; at 0.5 the minimum of 14 applies
        // instead of 12.
        if ((_pointer.position - _pointer.pressedAt).Length() < DragDistance()) return;
        _isDragging = true;
        // The finger drags something now, so the pressed object is released, unless it is the same one.
        if (!(_pressTarget == _dragTarget)) EndPress();
        // Needed where one object takes both press and drag: EndPress wasn't called, so
        // _clickTarget is still set.
        _pointer.canClick = false;
        Tell(_dragTarget, &IPointerDrag::OnDragBegin, _pointer);
    }
    // The move that begins the drag is also its first OnDrag.
    Tell(_dragTarget, &IPointerDrag::OnDrag, _pointer);
}

void Input::EndPress() {
    // The target is cleared before it is told, so that one press gets only one OnPointerUp.
    Tell(std::exchange(_pressTarget, nullptr), &IPointerUp::OnPointerUp, _pointer);
    _clickTarget = nullptr;
}

void Input::Release(Vector2 position) {
    if (!_pointer.isDown) return;
    // The release may be away from the last move, so it counts as a move first and can still begin
    // a drag.
    Move(position);
    _pointer.isDown = false;
    // Copied, because EndPress clears it.
    const auto clicked = _clickTarget;
    EndPress();
    // The click needs a second hit test: the finger must still be over the object that took the
    // press, or over something inside it.
    Graphic* hit = clicked && _pointer.canClick ? _hitTest(position) : nullptr;
    if (hit && FindListener<IPointerClick>(&hit->Object()) == clicked.Get()) {
        Clicked.Publish(clicked);
        Tell(clicked, &IPointerClick::OnPointerClick, _pointer);
    }
    EndTouch();
}

// Offers the turn to the object under the pointer and then to its ancestors, until one accepts it.
// Notches of {0, 1} are tried as they are, then as {-1, 0}. A turn that is accepted is noted,
// because the next quick tap there may be meant for what has just moved away.
void Input::TurnWheel(Vector2 position, Vector2 notches) {
    if (_pointer.isDown) return; // the object under a pressed finger must not move
    Graphic* hit = _hitTest(position);
    SceneObject* front = hit ? &hit->Object() : nullptr;
    // Most wheels turn only up and down. Where nothing scrolls that way, they scroll sideways.
    for (const Vector2 way : {notches, Vector2{-notches.y, 0}})
        for (auto* object = FindListener<IPointerDrag>(front); object;
             object = FindListener<IPointerDrag>(object->Parent()))
            if (object->Get<IPointerDrag>()->OnWheel(way))
                return strayTaps.Note({MainThreadUnscaled().Now(), position * (1 / PixelsPerUnit())});
}

void Input::Cancel() {
    if (!_pointer.isDown) return;
    _pointer.isDown = false;
    // The pressed object gets its OnPointerUp, but no click follows.
    EndPress();
    EndTouch();
}

void Input::EndTouch() {
    // OnDragEnd is sent only if OnDragBegin was, and before _dragTarget is cleared.
    if (std::exchange(_isDragging, false)) Tell(_dragTarget, &IPointerDrag::OnDragEnd, _pointer);
    _dragTarget = nullptr;
    Hover(nullptr);
    strayTaps.NoteRelease();
}

// Compares the new chain, from the object up to its root, with the last one and tells only the
// difference, exits first. From one button to another in the same panel, the first is left and the
// second entered, while the panel hears nothing. Null leaves everything.
void Input::Hover(SceneObject* object) {
    std::vector<Ref<SceneObject>> now;
    for (; object; object = object->Parent())
        now.emplace_back(object);
    const auto before = std::exchange(_hovered, now);
    for (const auto& left : before)
        if (left && std::ranges::find(now, left) == now.end())
            Tell(left, &IPointerExit::OnPointerExit, _pointer);
    for (const auto& entered : now)
        if (std::ranges::find(before, entered) == before.end())
            Tell(entered, &IPointerEnter::OnPointerEnter, _pointer);
}

void Input::SetFocus(Ref<ITextTarget> target) {
    // The new focus is in place before the old target hears OnFocusLost. Setting the same target
    // again tells nobody.
    const auto before = std::exchange(_focus, target);
    if (before && !(before == target)) before->OnFocusLost();
}

} // namespace Kiln
