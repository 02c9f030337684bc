#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

namespace Quorvel::Tillwick {

// Brings the research tree up at what the player can research now.
class TechTreeScrollToNode : public Kiln::Component {
public:
    void Init(const TechTreeNodeStates& nodes, const TechTreeRunner& runner);
    static constexpr auto Injection = &TechTreeScrollToNode::Init;
    void OnEnabled() override;

private:
    const TechTreeNodeState* NodeToShow() const;

    const TechTreeNodeStates* _nodes = nullptr;
    const TechTreeRunner* _runner = nullptr;
};

} // namespace Quorvel::Tillwick
