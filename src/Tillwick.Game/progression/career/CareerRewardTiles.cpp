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

// Whether another reward has the same picture as this feature: the first gems also open the gem counter.
static bool IsShownByOtherReward(const Reward& reward, const std::vector<Reward>& all) {
    const auto showsIt = [picture = RewardView::PictureOf(reward)](const Reward& other) {
        return other.Type != RewardType::unlock && RewardView::PictureOf(other) == picture;
    };
    return reward.Type == RewardType::unlock && std::ranges::any_of(all, showsIt);
}

// Runs at each opening, because the popup for a new level is reused for the next.
void CareerRewardTiles::OnEnabled() {
    RXExt::DestroyAndNotifyChildren(Object());
    const auto* level = _level ? _level : Object().GetInParents<FarmerCareerContext>()->NextRow();
    if (!level) return;
    for (const auto& reward : level->Rewards) {
        if (RewardView::PictureOf(reward).empty() || IsShownByOtherReward(reward, level->Rewards)) continue;
        auto& tile = _instantiator->InstantiateWithObjectContext(_tile, reward, &Object());
        if (reward.Type == RewardType::unlock && reward.FeatureUnlock() == FeatureUnlock::market)
            _instantiator->Instantiate("FarmerCareer/Padlock", tile);
    }
}

} // namespace Quorvel::Tillwick
