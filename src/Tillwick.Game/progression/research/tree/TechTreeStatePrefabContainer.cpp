/*
 * Fills the place of one research node. At the start it settles the id, looks up the state and has
 * the base class create the view, now and after each reset. The state is bound in the view's own
 * context, where its components find it.
 */
#include "Tillwick.Game/progression/research/tree/TechTreeStatePrefabContainer.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TechTreeStatePrefabContainer> listed;

void TechTreeStatePrefabContainer::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TechTreeStatePrefabContainer>(info).Base<TechTreeViewContainer>().Field(
        "nodeId", &TechTreeStatePrefabContainer::nodeId);
}

void TechTreeStatePrefabContainer::OnStart() {
    const auto& id = nodeId.empty() ? Object().Name() : nodeId;
    if (const auto* node = _nodes->Find(id))
        RunNowAndAfterResets([this, state = *node] { InstantiateNode(state); });
}

void TechTreeStatePrefabContainer::InstantiateNode(const std::shared_ptr<TechTreeNodeState>& node) {
    ReplaceView([&node](Kiln::Container& container) { container.BindInstance(node); });
}

} // namespace Quorvel::Tillwick
