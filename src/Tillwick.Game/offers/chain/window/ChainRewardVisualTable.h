#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/farm/rewards/RewardKind.h"

#include <vector>

namespace Quorvel::Tillwick {

// How one kind of reward looks on a card.
struct ChainRewardVisual {
    static void Describe(Kiln::ClassInfo& info);

    Tillwick::RewardType RewardType = RewardType::none;
    Kiln::Picture Icon; // empty for the usual icon
    float Scale = 1;
    Kiln::Vector2 Offset;
    Kiln::Vector2 ShadowSize; // zero for no shadow
    Kiln::Vector2 ShadowOffset;
};

// The looks of rewards in a campaign's popup, where they differ from the usual ones.
class ChainRewardVisualTable : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Returns null for a reward with its usual look.
    const ChainRewardVisual* TryGet(RewardType type) const;

private:
    std::vector<ChainRewardVisual> _entries;
};

} // namespace Quorvel::Tillwick
