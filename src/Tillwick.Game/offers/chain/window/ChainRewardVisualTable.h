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
    Kiln::Picture Icon; // without one it looks as everywhere
    float Scale = 1;
    Kiln::Vector2 Offset;
    Kiln::Vector2 ShadowSize; // without one there is none
    Kiln::Vector2 ShadowOffset;
};

// The rewards as the popup of a campaign draws them: one gem is small, and a sack is heavy.
class ChainRewardVisualTable : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Null for a reward that looks as everywhere.
    const ChainRewardVisual* TryGet(RewardType type) const;

private:
    std::vector<ChainRewardVisual> _entries;
};

} // namespace Quorvel::Tillwick
