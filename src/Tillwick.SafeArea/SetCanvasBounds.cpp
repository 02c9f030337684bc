/*
 * Moves or stretches a panel by the screen's margins and follows their changes. OnCreated saves
 * the anchors before anything moves the panel. Refresh then compares the current margins with
 * _lastArea and calls Apply only if they differ. OnDisabled restores the saved anchors and clears
 * _lastArea together, so that the next move starts from zero again.
 */
#include "Tillwick.SafeArea/SetCanvasBounds.h"

#include "Kiln/canvas/Canvas.h"
#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Quorvel {

static const Kiln::Listed<SetCanvasBounds> listed;

void SetCanvasBounds::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SetCanvasBounds>(info)
        .Field("LocationInScreen", &SetCanvasBounds::LocationInScreen)
        .Field("UniformHorizontalSafeZone", &SetCanvasBounds::UniformHorizontalSafeZone)
        .Field("UniformVerticalSafeZone", &SetCanvasBounds::UniformVerticalSafeZone)
        .Field("Panel", &SetCanvasBounds::Panel);
}

void SetCanvasBounds::OnCreated() {
    if (!Panel) Panel = Object();
    _saved = Panel->transform.Anchors();
}

void SetCanvasBounds::OnDisabled() {
    if (Panel) Panel->transform.SetAnchors(_saved);
    _lastArea = {};
}

void SetCanvasBounds::Refresh() {
    const auto* canvas = Object().GetInParents<Kiln::Canvas>();
    if (!Panel || !canvas) return;
    const auto view = canvas->GetView();
    Insets area = Insets::OfScreen(view.scale);
    if (UniformHorizontalSafeZone) area.left = area.right = std::max(area.left, area.right);
    if (UniformVerticalSafeZone) area.top = area.bottom = std::max(area.top, area.bottom);
    if (area == _lastArea) return;
    Apply(area, view.Size().x);
    _lastArea = area;
}

// Moves by the change since the last call, so _lastArea must still hold the old margins here: a
// left margin of 30 that shrinks to 10 moves the panel by 30, then by -20.
void SetCanvasBounds::Apply(const Insets& area, float screenWidth) {
    auto anchors = Panel->transform.Anchors();
    switch (LocationInScreen) {
    case Location::Left:
        anchors.position.x += area.left - _lastArea.left;
        break;
    case Location::Right:
        anchors.position.x -= area.right - _lastArea.right;
        break;
    case Location::Bottom:
        anchors.position.y += area.bottom - _lastArea.bottom;
        break;
    case Location::Stretch:
    case Location::StretchWithoutBottom:
        // Anchors are fractions of the width: margins of 40 and 20 on a width of 400 give 0.1 and
        // 0.95.
        anchors.min.x = area.left / screenWidth;
        anchors.max.x = 1 - area.right / screenWidth;
        anchors.position = {0, LocationInScreen == Location::Stretch ? 0 : anchors.position.y};
        break;
    case Location::Custom:
        break;
    }
    Panel->transform.SetAnchors(anchors);
}

} // namespace Quorvel
