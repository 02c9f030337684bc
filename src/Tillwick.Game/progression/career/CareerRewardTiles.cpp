#include "Tillwick.Game/progression/career/CareerRewardTiles.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/progression/career/FarmerCareerContext.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"

#include <algorithm>
#include <vector>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CareerRewardTiles> listed;

void CareerRewardTiles::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CareerRewardTiles>(info).Field("Tile", &CareerRewardTiles::_tile);
}

// The first gems also open their counter: their amount tells both.
static bool IsToldByAmount(const Reward& reward, const std::vector<Reward>& all) {
    const auto tellsIt = [picture = RewardView::PictureOf(reward)](const Reward& other) {
        return other.Type != RewardType::unlock && RewardView::PictureOf(other) == picture;
    };
    return reward.Type == RewardType::unlock && std::ranges::any_of(all, tellsIt);
}

// The popup that tells of a new level opens again for the one after it.
void CareerRewardTiles::OnEnabled() {
    RXExt::DestroyAndNotifyChildren(Object());
    const auto* level = _level ? _level : Object().GetInParents<FarmerCareerContext>()->NextRow();
    if (!level) return;
    for (const auto& reward : level->Rewards)
        if (!RewardView::PictureOf(reward).empty() && !IsToldByAmount(reward, level->Rewards))
            _instantiator->InstantiateWithObjectContext(_tile, reward, &Object());
}

} // namespace Quorvel::Tillwick
