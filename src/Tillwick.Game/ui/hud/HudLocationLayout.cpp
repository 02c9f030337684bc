/*
 * Puts each listed part of the HUD at its position for the main farm or for an event's farm. The
 * choice is made once, at injection; ApplyLayout can be called again, since its positions are
 * absolute and don't add up.
 */
#include "Tillwick.Game/ui/hud/HudLocationLayout.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HudLocationLayout> listed;

void HudLocationLayout::Placement::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Placement>(info)
        .Field("Target", &Placement::Target)
        .Field("ControlledAxes", &Placement::ControlledAxes)
        .Field("MainPosition", &Placement::MainPosition)
        .Field("SidePosition", &Placement::SidePosition);
}

void HudLocationLayout::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HudLocationLayout>(info).Field("Placements", &HudLocationLayout::Placements);
}

void HudLocationLayout::Init(const GameService& game) { ApplyLayout(game.IsMainLocation()); }

void HudLocationLayout::ApplyLayout(bool mainLocation) const {
    // The names bind by order of declaration, so swapping the two positions in Placement would
    // compile and silently exchange the layouts.
    for (const auto& [target, axes, mainPosition, sidePosition] : Placements) {
        if (!target) continue;
        const auto wanted = mainLocation ? mainPosition : sidePosition;
        auto position = target->transform.Anchors().position;
        // Starting from the current position preserves the other axis: Horizontal with (10, 20)
        // wanted turns (0, 5) into (10, 5).
        if (axes != Axes::Vertical) position.x = wanted.x;
        if (axes != Axes::Horizontal) position.y = wanted.y;
        target->transform.SetAnchoredPosition(position);
    }
}

} // namespace Quorvel::Tillwick
