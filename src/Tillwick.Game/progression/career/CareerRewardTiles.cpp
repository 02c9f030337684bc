#include "Tillwick.Game/progression/career/CareerRewardTiles.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/progression/career/FarmerCareerContext.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"

#include <set>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CareerRewardTiles> listed;

void CareerRewardTiles::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CareerRewardTiles>(info).Field("Tile", &CareerRewardTiles::_tile);
}

// The popup that tells of a new level opens again for the one after it.
void CareerRewardTiles::OnEnabled() {
    RXExt::DestroyAndNotifyChildren(Object());
    const auto* level = _level ? _level : Object().GetInParents<FarmerCareerContext>()->NextRow();
    if (!level) return;
    // The first gems also open their counter: one picture tells both. What has none isn't shown.
    std::set<std::string> shown{""};
    for (const auto& reward : level->Rewards)
        if (shown.insert(RewardView::PictureOf(reward)).second)
            _instantiator->InstantiateWithObjectContext(_tile, reward, &Object());
}

} // namespace Quorvel::Tillwick
