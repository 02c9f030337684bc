#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

namespace Quorvel::Tillwick {

// The nodes along a path of the research tree.
using TechTreePathNodes = std::vector<std::shared_ptr<TechTreeNodeState>>;

// A path between research nodes. It opens when one of them is complete.
class TechTreePath : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const TechTreePathNodes& nodes);
    static constexpr auto Injection = &TechTreePath::Init;

    Kiln::Derived<bool> IsAvailable{false};
};

} // namespace Quorvel::Tillwick
