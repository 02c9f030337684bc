#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

namespace Quorvel::Tillwick {

// Opens the research tree at a node that the player can upgrade, or else at one that is too expensive.
class TechTreeScrollToNode : public Kiln::Component {
public:
    void OnEnabled() override;

private:
    const TechTreeNodeState* NodeToShow() const;

    Kiln::Need<const TechTreeNodeStates> _nodes{*this};
    Kiln::Need<const TechTreeRunner> _runner{*this};
};

} // namespace Quorvel::Tillwick
