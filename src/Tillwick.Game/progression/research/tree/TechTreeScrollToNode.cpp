/*
 * Scrolls the research tree to a useful node whenever the object is enabled. If there is no such
 * node, or no place for it in the content, the position stays as it was.
 */
#include "Tillwick.Game/progression/research/tree/TechTreeScrollToNode.h"

#include "Kiln/controls/ScrollView.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<TechTreeScrollToNode> listed;

void TechTreeScrollToNode::OnEnabled() {
    if (_runner->UpgradePopupNodeState.Value()) return; // the player returns to a node whose popup is open
    const auto* node = NodeToShow();
    auto& view = *Get<Kiln::ScrollView>();
    const auto* place = node ? view.Content->FindChild(node->ID) : nullptr;
    if (!place) return;
    const float height = Object().transform.Size().y;
    const auto tree = view.Content->transform.LocalRect();
    // Centres the node: at 900 above the tree's lower edge, with a view of 400 and a tree of 1400,
    // it gives 700 / 1000 = 0.7. The minimum of 1 avoids dividing by zero when the tree fits.
    const float hidden = place->transform.LocalPosition().y - tree.min.y - height / 2; // below the view
    const float room = std::max(1.0F, tree.size.y - height);
    view.SetPosition({view.Position().x, std::clamp(hidden / room, 0.0F, 1.0F)});
}

const TechTreeNodeState* TechTreeScrollToNode::NodeToShow() const {
    const TechTreeNodeState* open = nullptr;
    for (const auto& [id, node] : *_nodes) {
        if (node->CanBeUpgraded.Value()) return node.get();
        if (!open && node->IsAvailable.Value()) open = node.get();
    }
    return open;
}

} // namespace Quorvel::Tillwick
