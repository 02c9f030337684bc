/*
 * Moves a scroll view towards an object by covering a share of the remaining way in each frame.
 * Layout, room and distance are measured anew every time, so the goal stays right if the list
 * changes on the way. It ends within one unit of the goal, or when there is nothing to scroll.
 */
#include "Tillwick.Game/ui/parts/ScrollListTo.h"

#include "Kiln/canvas/Layout.h"
#include "Kiln/controls/ScrollView.h"
#include "Kiln/engine/Engine.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

float ShareOfWay(const Kiln::Curve& forceOverTime, float time) {
    const float force = std::clamp(forceOverTime.At(time), 0.0F, 1.0F);
    const auto seconds = static_cast<float>(Kiln::Engine::Current().clock.FrameSeconds());
    // Makes the speed independent of the frame rate. With a force of 0.2, a frame of 1/30 second
    // covers 1 - 0.8 * 0.8 = 0.36, as much as two frames of 1/60.
    return 1 - std::pow(1 - force, seconds * 60);
}

float PlaceInView(const Kiln::ScrollView& view, const Kiln::SceneObject& object) {
    const auto& frame = view.Object().transform;
    const auto& own = object.transform;
    return frame.LocalRect().Max().y - frame.ToLocal(own.ToWorld({0, own.LocalRect().Max().y, 0})).y;
}

Kiln::Routine ScrollListTo(const Kiln::SceneObject& object, ListMovement movement) {
    auto* view = object.GetInParents<Kiln::ScrollView>();
    if (!view) co_return;
    view->Stop();
    const auto& clock = Kiln::Engine::Current().clock;
    const double start = clock.Time();
    const auto& content = view->Content->transform;
    while (true) {
        Kiln::RefreshLayout(); // what is above may have changed
        const float room = content.Size().y - view->Object().transform.Size().y;
        if (room <= 0) co_return;
        // The last objects can't come up to the edge.
        const float below = view->Position().y * room;
        // With a room of 1000 and a position of 0.25, below is 250, so left is kept from -750 to
        // 250. For a left of 250 and a share of 0.5, the new position is 0.125.
        const float left = std::clamp(PlaceInView(*view, object) - movement.offset, below - room, below);
        if (std::abs(left) <= 1) co_return;
        const auto time = static_cast<float>(clock.Time() - start) / movement.scrollTime;
        const float share = ShareOfWay(movement.ForceOverTime, time);
        view->SetPosition({0, (below - share * left) / room});
        // Read after SetPosition, so that the routine's own step doesn't count as a move by the
        // player.
        const auto place = content.Anchors().position;
        co_await Kiln::Frames(1);
        if (content.Anchors().position != place) co_return; // the player has moved the list
    }
}

} // namespace Quorvel::Tillwick
