#pragma once

#include "Kiln/objects/Vector.h"

#include <optional>

namespace Kiln {

class SceneObject;

// Scales, turns and moves a point in the plane.
struct Matrix {
    float xx = 1, xy = 0, yx = 0, yy = 1; // columns (xx, xy) and (yx, yy)
    Vector3 offset;

    Vector3 Apply(Vector3 point) const;
    Matrix operator*(const Matrix& inner) const; // applies inner first
    Matrix Inverse() const;
};

// The place of a user interface rectangle in its parent. Each corner is anchored to a point of the parent,
// given as shares from 0 to 1, and moved from there.
struct Anchoring {
    Vector2 min{0.5F, 0.5F};
    Vector2 max{0.5F, 0.5F};
    Vector2 pivot{0.5F, 0.5F};
    Vector2 position;            // of the pivot, relative to its point between the anchors
    Vector2 sizeDelta{100, 100}; // added to the size that the anchors span
    friend bool operator==(const Anchoring& a, const Anchoring& b) = default;
};

// An object's position, rotation and scale in its parent. World placements are calculated on demand, and
// cached until this object or one above it changes. An object with an Anchoring is a rectangle.
class Transform {
public:
    explicit Transform(SceneObject& object) : _object(object) {}
    Transform(const Transform&) = delete;
    Transform& operator=(const Transform&) = delete;

    SceneObject& Object() const { return _object; }

    Vector3 LocalPosition() const;
    float LocalRotation() const { return _rotation; } // degrees, anticlockwise
    Vector3 LocalScale() const { return _scale; }
    void SetLocalPosition(Vector3 position);
    void SetLocalRotation(float degrees);
    void SetLocalScale(Vector3 scale);

    Vector3 Position() const { return World().offset; }
    void SetPosition(Vector3 position);
    float Rotation() const;
    void SetRotation(float degrees);
    const Matrix& World() const;

    bool IsRect() const { return _anchoring.has_value(); }
    // The object's anchors, or the default ones if it isn't a rectangle.
    Anchoring Anchors() const { return _anchoring.value_or(Anchoring()); }
    void SetAnchors(const Anchoring& anchoring);
    void SetAnchoredPosition(Vector2 position);
    void SetSizeDelta(Vector2 size);
    // The rectangle relative to its pivot, the object's origin. Empty without an Anchoring.
    Rect LocalRect() const;
    Vector2 Size() const;
    // Sets the whole size, whatever part of it the anchors span.
    void SetSize(Vector2 size);
    // Overrides the size from the anchors, for the rectangle of a canvas.
    void SetRootSize(std::optional<Vector2> size);

    Vector3 ToWorld(Vector3 local) const { return World().Apply(local); }
    Vector3 ToLocal(Vector3 world) const { return World().Inverse().Apply(world); }

    // Copies placement and anchors, for copies of the object.
    void CopyFrom(const Transform& other);
    // Clears the cached world placement and size, here and below.
    void ParentChanged() { Invalidate(); }

private:
    const Transform* Parent() const;
    Matrix LocalMatrix() const;
    void Changed();
    void Invalidate() const;

    SceneObject& _object;
    Vector3 _position;
    Vector3 _scale{1, 1, 1};
    float _rotation = 0;
    std::optional<Anchoring> _anchoring;
    std::optional<Vector2> _rootSize;
    mutable std::optional<Matrix> _world;
    mutable std::optional<Vector2> _size;
};

} // namespace Kiln
