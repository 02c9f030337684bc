#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

namespace Quorvel::Tillwick {

class PlayerData;

// The button to the research tree: whether research is unlocked, and whether the player can pay for a node.
class TechTreeEntryButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    // Without nodes, both properties stay false.
    void Init(const TechTreeNodeStates* nodes, const PlayerData& player);
    static constexpr auto Injection = &TechTreeEntryButton::Init;

    Kiln::Derived<bool> IsUnlocked{false};
    Kiln::Derived<bool> UpgradeAffordable{false};
};

} // namespace Quorvel::Tillwick
