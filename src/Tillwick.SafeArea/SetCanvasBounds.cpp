#include "Tillwick.SafeArea/SetCanvasBounds.h"

#include "Kiln/canvas/Canvas.h"
#include "Kiln/canvas/ScreenArea.h"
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
    const auto& own = Panel->transform.Anchors();
    _anchoredPosition = own.position;
    _anchorMin = own.min;
    _anchorMax = own.max;
}

void SetCanvasBounds::OnDisabled() {
    if (!Panel) return;
    auto anchors = Panel->transform.Anchors();
    anchors.position = _anchoredPosition;
    anchors.min = _anchorMin;
    anchors.max = _anchorMax;
    Panel->transform.SetAnchors(anchors);
    _lastArea = {};
}

void SetCanvasBounds::Refresh() {
    Insets area = Insets::OfScreen(PixelsPerUnit());
    if (UniformHorizontalSafeZone) area.left = area.right = std::max(area.left, area.right);
    if (UniformVerticalSafeZone) area.top = area.bottom = std::max(area.top, area.bottom);
    if (!area.IsCloseTo(_lastArea)) Apply(area);
}

void SetCanvasBounds::Apply(const Insets& area) {
    auto anchors = Panel->transform.Anchors();
    const float width = Kiln::ScreenSize().Value().x / PixelsPerUnit();
    switch (LocationInScreen) {
    // Whatever else has moved the panel meanwhile stays.
    case Location::Left:
        anchors.position.x += area.left - _lastArea.left;
        break;
    case Location::Right:
        anchors.position.x -= area.right - _lastArea.right;
        break;
    case Location::Bottom:
        anchors.position.y += area.bottom - _lastArea.bottom;
        break;
    case Location::Custom:
        break;
    case Location::Stretch:
    case Location::StretchWithoutBottom:
        anchors.min.x = area.left / width;
        anchors.max.x = (width - area.right) / width;
        anchors.position.x = 0;
        if (LocationInScreen == Location::Stretch) anchors.position.y = 0;
    }
    Panel->transform.SetAnchors(anchors);
    _lastArea = area;
}

float SetCanvasBounds::PixelsPerUnit() const {
    const auto* canvas = Panel->GetInParents<Kiln::Canvas>();
    return canvas ? canvas->ScaleFactor() : 1;
}

} // namespace Quorvel
