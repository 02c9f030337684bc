#pragma once

#include "Kiln/objects/Curve.h"
#include "Kiln/tasks/Routine.h"

namespace Kiln {
class SceneObject;
class ScrollView;
} // namespace Kiln

namespace Quorvel::Tillwick {

// How a list moves to one of the things in it.
struct ListMovement {
    float offset = 0;          // how far below the upper edge that comes to stand
    float scrollTime = 1;      // in seconds, for the curve
    Kiln::Curve ForceOverTime; // the share of the way that is gone in 1/60 of a second
};

// The share of the way that is gone in this frame, by the force of a curve at that time.
float ShareOfWay(const Kiln::Curve& forceOverTime, float time);

// How far the object's upper edge is below that of the view in which it scrolls.
float PlaceInView(const Kiln::ScrollView& view, const Kiln::SceneObject& object);

// Moves the list around the object until the object is at its upper edge, or the list at its end. A finger on
// the list ends it.
Kiln::Routine ScrollListTo(const Kiln::SceneObject& object, ListMovement movement);

} // namespace Quorvel::Tillwick
