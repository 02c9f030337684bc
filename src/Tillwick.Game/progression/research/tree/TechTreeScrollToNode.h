#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

namespace Quorvel::Tillwick {

// Brings the research tree up at what the player can research now.
class TechTreeScrollToNode : public Kiln::Component {
public:
    void OnEnabled() override;

private:
    const TechTreeNodeState* NodeToShow() const;

    Kiln::Need<const TechTreeNodeStates> _nodes{*this};
    Kiln::Need<const TechTreeRunner> _runner{*this};
};

} // namespace Quorvel::Tillwick
