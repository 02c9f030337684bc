/*
 * Fills the popup of one career level with an object for each distinct reward picture, made from
 * the reward prefab under the rewards object. Each object gets its reward as context.
 */
#include "Tillwick.Game/progression/career/FarmerCareerRewardPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"

#include <set>

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmerCareerRewardPopup> listed;

void FarmerCareerRewardPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmerCareerRewardPopup>(info)
        .Field("Reward", &FarmerCareerRewardPopup::_rewardPrefab)
        .Field("Rewards", &FarmerCareerRewardPopup::_rewards);
}

// The first gems also open their counter: one picture tells both.
void FarmerCareerRewardPopup::OnCreated() {
    // Holds the pictures already shown. Inserting one again yields false, so of several rewards
    // with the same picture, the first in the row's order is shown.
    std::set<std::string> shown;
    for (const auto& reward : _data->Rewards)
        if (shown.insert(RewardView::PictureOf(reward)).second)
            _instantiator->InstantiateWithObjectContext(_rewardPrefab, reward, _rewards.Get());
}

} // namespace Quorvel::Tillwick
