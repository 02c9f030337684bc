/*
 * Calculates where an object is and how large its rectangle is, from its own placement and that of
 * the objects above. World and Size fill their caches on demand, asking the parent first. The
 * setters return early if nothing changes, and otherwise end in Changed, which clears the caches
 * here and below and asks for a redraw if the object is active. Code that writes a placement field
 * must do the same, or old values stay in use.
 */
#include "Kiln/objects/Transform.h"

#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/SceneObject.h"

#include <numbers>

namespace Kiln {

Vector3 Matrix::Apply(Vector3 point) const {
    return {xx * point.x + yx * point.y + offset.x, xy * point.x + yy * point.y + offset.y,
            point.z + offset.z};
}

// The columns of the result are the inner columns turned and scaled by this matrix. The inner
// offset is a point, so it goes through Apply and is moved too.
Matrix Matrix::operator*(const Matrix& inner) const {
    return {xx * inner.xx + yx * inner.xy, xy * inner.xx + yy * inner.xy, xx * inner.yx + yx * inner.yy,
            xy * inner.yx + yy * inner.yy, Apply(inner.offset)};
}

Matrix Matrix::Inverse() const {
    const float determinant = xx * yy - yx * xy;
    if (determinant == 0) return {0, 0, 0, 0, {}}; // scale 0: every point maps to the origin
    Matrix inverse{yy / determinant, -xy / determinant, -yx / determinant, xx / determinant, {}};
    // The inverse has no offset yet, so this only turns and scales. With scale 2 and offset 10, it
    // gives 5 and the final offset is -5: 12 then maps to 12 / 2 - 5 = 1, and 1 * 2 + 10 is 12
    // again.
    const Vector3 moved = inverse.Apply(offset);
    inverse.offset = moved * -1;
    return inverse;
}

const Transform* Transform::Parent() const {
    const SceneObject* parent = _object.Parent();
    return parent ? &parent->transform : nullptr;
}

Vector3 Transform::LocalPosition() const {
    if (!_anchoring || _rootSize) return _position;
    const Transform* parent = Parent();
    const Rect outer = parent ? parent->LocalRect() : Rect();
    // The point between the anchors that corresponds to the pivot. The position is relative to it.
    const Vector2 anchor = _anchoring->min + (_anchoring->max - _anchoring->min) * _anchoring->pivot;
    // In a parent 200 wide with its pivot in the middle, outer.min.x is -100. With both anchors at
    // 1 and a position of -10, x becomes -100 + 200 - 10 = 90.
    const Vector2 place = outer.min + outer.size * anchor + _anchoring->position;
    return {place.x, place.y, _position.z};
}

void Transform::SetLocalPosition(Vector3 position) {
    const Vector3 before = LocalPosition();
    if (before == position) return;
    if (_anchoring && !_rootSize) {
        // The share that comes from the anchors stays the same, so the difference can be added to
        // the anchored position.
        _anchoring->position = _anchoring->position + (position.XY() - before.XY());
        _position.z = position.z;
    } else {
        _position = position;
    }
    Changed();
}

void Transform::SetLocalRotation(float degrees) {
    if (_rotation == degrees) return;
    _rotation = degrees;
    Changed();
}

void Transform::SetLocalScale(Vector3 scale) {
    if (_scale == scale) return;
    _scale = scale;
    Changed();
}

void Transform::SetPosition(Vector3 position) {
    const Transform* parent = Parent();
    SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

float Transform::Rotation() const {
    const Transform* parent = Parent();
    return _rotation + (parent ? parent->Rotation() : 0);
}

void Transform::SetRotation(float degrees) {
    const Transform* parent = Parent();
    SetLocalRotation(degrees - (parent ? parent->Rotation() : 0));
}

// The reference points into the cache: copy the matrix if it must outlast a change here or above.
const Matrix& Transform::World() const {
    if (!_world) {
        const Transform* parent = Parent();
        _world = parent ? parent->World() * LocalMatrix() : LocalMatrix();
    }
    return *_world;
}

Matrix Transform::LocalMatrix() const {
    const float angle = _rotation * std::numbers::pi_v<float> / 180;
    const float c = _rotation == 0 ? 1 : std::cos(angle);
    const float s = _rotation == 0 ? 0 : std::sin(angle);
    // Scales first, then turns, then moves. At 90 degrees with an x scale of 2, the point (1, 0)
    // goes to (0, 2) before the offset.
    return {c * _scale.x, s * _scale.x, -s * _scale.y, c * _scale.y, LocalPosition()};
}

void Transform::SetAnchors(const Anchoring& anchoring) {
    // An object without anchors never equals the given ones, so even default anchors turn it into
    // a rectangle.
    if (_anchoring == anchoring) return;
    _anchoring = anchoring;
    Changed();
}

void Transform::SetAnchoredPosition(Vector2 position) {
    Anchoring anchoring = Anchors();
    anchoring.position = position;
    SetAnchors(anchoring);
}

void Transform::SetSizeDelta(Vector2 size) {
    Anchoring anchoring = Anchors();
    anchoring.sizeDelta = size;
    SetAnchors(anchoring);
}

Rect Transform::LocalRect() const {
    if (!_anchoring) return {};
    const Vector2 size = Size();
    return {size * _anchoring->pivot * -1, size};
}

Vector2 Transform::Size() const {
    if (_rootSize) return *_rootSize;
    if (!_anchoring) return {};
    if (!_size) {
        const Transform* parent = Parent();
        const Vector2 outer = parent ? parent->Size() : Vector2();
        // With a parent 200 wide, anchors at 0.25 and 0.75 and a sizeDelta of 10, the width is 200
        // * 0.5 + 10 = 110.
        _size = outer * (_anchoring->max - _anchoring->min) + _anchoring->sizeDelta;
    }
    return *_size;
}

void Transform::SetSize(Vector2 size) {
    const Vector2 now = Size();
    if (now == size) return;
    // To get from 110 to 150, a sizeDelta of 10 becomes 10 + 150 - 110 = 50.
    SetSizeDelta(Anchors().sizeDelta + size - now);
}

void Transform::SetRootSize(std::optional<Vector2> size) {
    if (_rootSize == size) return;
    _rootSize = size;
    // LocalRect needs anchors for the pivot. They remain when the root size is cleared later.
    if (!_anchoring) _anchoring.emplace();
    Changed();
}

// The root size isn't copied, so this object keeps its own.
void Transform::CopyFrom(const Transform& other) {
    _position = other._position;
    _scale = other._scale;
    _rotation = other._rotation;
    _anchoring = other._anchoring;
    Changed();
}

void Transform::Changed() {
    Invalidate();
    if (_object.IsActive()) AskForRedraw();
}

void Transform::Invalidate() const {
    _world.reset();
    _size.reset();
    // A child without cached values has no descendants with values cached from it.
    for (const auto& child : _object.Children()) {
        const Transform& below = child->transform;
        // Either value is reason enough to go on, because Size can be cached without World.
        if (below._world || below._size) below.Invalidate();
    }
}

} // namespace Kiln
