#pragma once

#include "Kiln/objects/Curve.h"
#include "Kiln/tasks/Routine.h"

namespace Kiln {
class SceneObject;
class ScrollView;
} // namespace Kiln

namespace Quorvel::Tillwick {

// How a list moves to one of its objects.
struct ListMovement {
    float offset = 0;          // how far below the upper edge the object stops
    float scrollTime = 1;      // seconds that the curve takes
    Kiln::Curve ForceOverTime; // share of the remaining way covered in 1/60 second
};

// Returns the share of the remaining way to cover in this frame, by the curve's force at this time.
float ShareOfWay(const Kiln::Curve& forceOverTime, float time);

// How far the object's upper edge is below that of its scroll view.
float PlaceInView(const Kiln::ScrollView& view, const Kiln::SceneObject& object);

// Scrolls the list that contains the object until the object is at the view's upper edge, or the end of the
// list is reached. Stops if the player moves the list.
Kiln::Routine ScrollListTo(const Kiln::SceneObject& object, ListMovement movement);

} // namespace Quorvel::Tillwick
