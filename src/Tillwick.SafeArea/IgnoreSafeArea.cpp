#include "Tillwick.SafeArea/IgnoreSafeArea.h"

#include "Kiln/canvas/Canvas.h"

namespace Quorvel {

static const Kiln::Listed<IgnoreSafeArea> listed;

void IgnoreSafeArea::Fit() {
    const auto* parent = Object().Parent();
    auto* canvas = parent && parent->transform.IsRect() ? parent->GetInParents<Kiln::Canvas>() : nullptr;
    if (!canvas) return;

    const auto& whole = canvas->Root().Object().transform;
    const auto toParent = [&](Kiln::Vector2 corner) {
        return parent->transform.ToLocal(whole.ToWorld({corner.x, corner.y, 0})).XY();
    };
    const Kiln::Rect panel = parent->transform.LocalRect();
    const Kiln::Vector2 lower = toParent(whole.LocalRect().min) - panel.min;
    const Kiln::Vector2 upper = toParent(whole.LocalRect().Max()) - panel.Max();

    Kiln::Anchoring anchors{{0, 0}, {1, 1}};
    if (Object().transform.IsRect()) anchors.pivot = Object().transform.Anchors().pivot;
    anchors.sizeDelta = upper - lower;
    anchors.position = lower + anchors.sizeDelta * anchors.pivot;
    Object().transform.SetAnchors(anchors); // asks for a new layout only if they differ
}

} // namespace Quorvel
