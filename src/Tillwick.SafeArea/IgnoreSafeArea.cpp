/*
 * Stretches a rectangle over the canvas's root, wherever its parent lies. Fit converts two
 * opposite corners of the root to the parent's space and sets anchors that make up the difference.
 */
#include "Tillwick.SafeArea/IgnoreSafeArea.h"

#include "Kiln/canvas/Canvas.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<IgnoreSafeArea> listed;

void IgnoreSafeArea::Fit() {
    const auto* parent = Object().Parent();
    const auto* canvas = parent ? parent->GetInParents<Kiln::Canvas>() : nullptr;
    if (!canvas || !parent->transform.IsRect()) return;
    const auto& root = canvas->Root().Object().transform;
    const auto inParent = [&](Kiln::Vector2 corner) {
        return parent->transform.ToLocal(root.ToWorld({corner.x, corner.y, 0})).XY();
    };
    const auto screen = root.LocalRect();
    const auto outer = parent->transform.LocalRect();
    const auto offsetMin = inParent(screen.min) - outer.min;
    const auto offsetMax = inParent(screen.Max()) - outer.Max();
    auto anchors = Object().transform.Anchors();
    anchors.min = {0, 0};
    anchors.max = {1, 1};
    anchors.sizeDelta = offsetMax - offsetMin;
    // With a parent from 0 to 100 and a screen from -10 to 120, the offsets are -10 and 20, so
    // sizeDelta is 30; a pivot of 0.5 gives position 5.
    anchors.position = offsetMin + anchors.sizeDelta * anchors.pivot;
    Object().transform.SetAnchors(anchors); // redraws only if they have changed
}

} // namespace Quorvel
