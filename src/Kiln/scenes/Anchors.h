#pragma once

#include "Kiln/objects/Node.h"
#include "Kiln/objects/Transform.h"

namespace Kiln {

// Reads a rect of a scene file:
//   anchor: center, left, right, top, bottom, top-left ... or wide (with top, bottom), tall (with left,
//           right), fill; or [min x, min y, max x, max y] as shares of the parent
//   pivot:  [0.5, 1]; without it, the one that fits the anchor
//   at:     [x, y] from the anchor        size: [width, height]
//   margins: [left, top, right, bottom] where it stretches
// Anything not given stays as it is in the transform.
Anchoring ReadAnchors(const Node& node, const Transform& transform);

} // namespace Kiln
