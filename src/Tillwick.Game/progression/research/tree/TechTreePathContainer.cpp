/*
 * Lays a path's rectangle between its two end nodes when the object starts, then looks up the node
 * states and has the base class create the view with them.
 */
#include "Tillwick.Game/progression/research/tree/TechTreePathContainer.h"

#include "Kiln/objects/Class.h"

#include <cmath>
#include <numbers>

namespace Quorvel::Tillwick {

static const Kiln::Listed<TechTreePathContainer> listed;

void TechTreePathContainer::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TechTreePathContainer>(info).Base<TechTreeViewContainer>().Field(
        "nodeIds", &TechTreePathContainer::nodeIds);
}

void TechTreePathContainer::OnStart() {
    SpanBetweenNodes();
    TechTreePathNodes nodes;
    // Ids without a state are skipped, so the view may get fewer nodes than there are ids.
    for (const auto& id : nodeIds)
        if (const auto* node = _nodes->Find(id)) nodes.push_back(*node);
    // The list is captured by value, because the function runs again long after OnStart has
    // returned.
    RunNowAndAfterResets([this, nodes] { InstantiatePath(nodes); });
}

void TechTreePathContainer::SpanBetweenNodes() {
    const auto& tree = *Object().Parent();
    const auto* first = nodeIds.empty() ? nullptr : tree.FindChild(nodeIds.front());
    const auto* last = nodeIds.empty() ? nullptr : tree.FindChild(nodeIds.back());
    if (!first || !last) return;
    const auto from = first->transform.LocalPosition();
    const auto way = last->transform.LocalPosition().XY() - from.XY();
    auto& transform = Object().transform;
    // Nodes at (0, 0) and (30, 40) put the path at (15, 20), turned by about 53 degrees and 50
    // long. Its thickness is kept.
    transform.SetLocalPosition({from.x + way.x / 2, from.y + way.y / 2, from.z});
    transform.SetLocalRotation(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    transform.SetSize({way.Length(), transform.Size().y});
}

void TechTreePathContainer::InstantiatePath(const TechTreePathNodes& nodes) {
    ReplaceView([&nodes](Kiln::Container& container) {
        container.BindInstance(std::make_shared<TechTreePathNodes>(nodes));
    });
}

} // namespace Quorvel::Tillwick
