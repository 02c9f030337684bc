#include "Kiln/controls/ScrollView.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/input/ScreenPoint.h"
#include "Kiln/objects/Class.h"

#include <algorithm>
#include <utility>

namespace Kiln {

static const Listed<ScrollView> listed;

namespace {
constexpr float stopSpeed = 4;      // units a second; a slower view stops
constexpr float catchSpeed = 100;   // units a second; a touch on a faster view only stops it
constexpr float returnSpeed = 14;   // how fast it swings back from beyond its end
constexpr float dragSmoothing = 10; // how fast the speed follows the finger
constexpr float notchLength = 150;  // how far a notch of the wheel scrolls, in units: nearly a row of a list

// How far content must move back into its range, on one axis. The parameters are the moves that would
// bring its lower end, or its upper end, to the same end of the view. Either may be the smaller number,
// because content can be shorter than the view.
float WayBack(float toLowerEnd, float toUpperEnd) {
    const auto [least, most] = std::minmax(toLowerEnd, toUpperEnd);
    const float way = std::clamp(0.0F, least, most);
    return std::abs(way) < 0.01F ? 0 : way;
}
} // namespace

void ScrollView::Describe(ClassInfo& info) {
    Class<ScrollView>(info)
        .Field("Content", &ScrollView::Content)
        .Field("Horizontal", &ScrollView::Horizontal)
        .Field("Vertical", &ScrollView::Vertical)
        .Field("Slowing", &ScrollView::Slowing)
        .Field("OnMoved", &ScrollView::OnMoved);
}

Vector2 ScrollView::Room() const {
    const Vector2 view = Object().transform.Size();
    const Vector2 content = Content->transform.Size();
    return {std::max(0.0F, content.x - view.x), std::max(0.0F, content.y - view.y)};
}

Vector2 ScrollView::Position() const {
    if (!Content) return {};
    const Vector2 room = Room();
    const Rect view = Object().transform.LocalRect();
    const Rect content = Content->transform.LocalRect();
    const Vector2 lower = Content->transform.LocalPosition().XY() + content.min;
    const Vector2 hidden = view.min - lower; // below and left of the view
    return {room.x > 0 ? hidden.x / room.x : 0, room.y > 0 ? hidden.y / room.y : 1};
}

void ScrollView::SetPosition(Vector2 position) {
    if (!Content) return;
    const Vector2 now = Position();
    MoveBy((now - position) * Room());
}

Vector2 ScrollView::Overscroll() const {
    const Rect view = Object().transform.LocalRect();
    const Rect content = Content->transform.LocalRect();
    const Vector2 at = Content->transform.LocalPosition().XY();
    const Vector2 lower = view.min - at - content.min;
    const Vector2 upper = view.Max() - at - content.Max();
    return {Horizontal ? WayBack(lower.x, upper.x) : 0, Vertical ? WayBack(lower.y, upper.y) : 0};
}

void ScrollView::MoveBy(Vector2 distance) {
    if (!Horizontal) distance.x = 0;
    if (!Vertical) distance.y = 0;
    if (distance == Vector2()) return;
    const Vector3 at = Content->transform.LocalPosition();
    Content->transform.SetLocalPosition({at.x + distance.x, at.y + distance.y, at.z});
    OnMoved.Raise(Position());
}

bool ScrollView::OnCaught() {
    const bool isRunning = Content && (_velocity.Length() > catchSpeed || Overscroll() != Vector2());
    _velocity = {};
    return isRunning;
}

bool ScrollView::OnWheel(Vector2 notches) {
    if (!Content) return false;
    const Vector2 room = Room() * Vector2{Horizontal ? 1.0F : 0.0F, Vertical ? 1.0F : 0.0F};
    if (room * notches == Vector2()) return false;
    Stop();
    const Vector2 most = Position() * room; // greatest move to the right and up
    const Vector2 least = most - room;
    const Vector2 way = notches * -notchLength;
    MoveBy({std::clamp(way.x, least.x, most.x), std::clamp(way.y, least.y, most.y)});
    return true;
}

void ScrollView::OnDragBegin(const PointerEvent&) { _isDragged = true; }

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!Content) return;
    Vector2 moved =
        ScreenToLocal(Object(), event.position) - ScreenToLocal(Object(), event.position - event.delta);
    // Content that fits into the view doesn't move. Beyond its end, larger content moves half as far as the
    // finger.
    const Vector2 room = Room();
    const Vector2 overscroll = Overscroll();
    if (room.x == 0) moved.x = 0;
    if (room.y == 0) moved.y = 0;
    if (overscroll.x != 0) moved.x *= 0.5F;
    if (overscroll.y != 0) moved.y *= 0.5F;
    MoveBy(moved);
    _dragged = _dragged + moved;
}

void ScrollView::OnDragEnd(const PointerEvent&) { _isDragged = false; }

void ScrollView::OnEnabled() {
    if (!std::exchange(_scrollsToStart, false)) return;
    Stop();
    SetPosition({0, 1});
}

void ScrollView::OnFrame() {
    if (!Content) return;
    const auto seconds = static_cast<float>(Engine::Current().clock.UnscaledFrameSeconds());
    if (_isDragged || _dragged != Vector2()) {
        const Vector2 speed = std::exchange(_dragged, {}) * (1 / std::max(seconds, 0.001F));
        _velocity = Mix(_velocity, speed, std::min(1.0F, seconds * dragSmoothing));
        return;
    }
    const Vector2 overscroll = Overscroll();
    if (overscroll.x != 0 || overscroll.y != 0) {
        _velocity = {};
        const float share = overscroll.Length() < 0.5F ? 1 : std::min(1.0F, seconds * returnSpeed);
        MoveBy(overscroll * share);
        return;
    }
    if (_velocity.Length() < stopSpeed) return;
    MoveBy(_velocity * seconds);
    _velocity = _velocity * std::pow(Slowing, seconds);
}

} // namespace Kiln
