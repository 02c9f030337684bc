#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"

namespace Quorvel::Tillwick {

class PlayerData;

// The way to the research tree: whether it is open, and whether something can be researched there.
class TechTreeEntryButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    // Without research both stay false.
    void Init(const TechTreeNodeStates* nodes, const PlayerData& player);
    static constexpr auto Injection = &TechTreeEntryButton::Init;

    Kiln::Derived<bool> IsUnlocked{false};
    Kiln::Derived<bool> UpgradeAffordable{false};
};

} // namespace Quorvel::Tillwick
