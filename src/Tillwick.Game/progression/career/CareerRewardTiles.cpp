#include "Tillwick.Game/progression/career/CareerRewardTiles.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/progression/career/FarmerCareerContext.h"
#include "Tillwick.Game/progression/career/PlayerCareerConfigParser.h"

#include <algorithm>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CareerRewardTiles> listed;

void CareerRewardTiles::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CareerRewardTiles>(info).Field("Tile", &CareerRewardTiles::_tile);
}

namespace {

// One reward for each picture. The first gems also open their counter: their amount tells both. What has no
// picture isn't shown.
std::vector<const Reward*> OnePerPicture(const std::vector<Reward>& rewards) {
    std::vector<const Reward*> shown;
    for (const auto& reward : rewards) {
        const auto picture = RewardView::PictureOf(reward);
        if (picture.empty()) continue;
        const auto hasSame = [&](const Reward* other) { return RewardView::PictureOf(*other) == picture; };
        const auto same = std::ranges::find_if(shown, hasSame);
        if (same == shown.end())
            shown.push_back(&reward);
        else if ((*same)->Type == RewardType::unlock)
            *same = &reward;
    }
    return shown;
}

} // namespace

// The popup that tells of a new level opens again for the one after it.
void CareerRewardTiles::OnEnabled() {
    RXExt::DestroyAndNotifyChildren(Object());
    const auto* level = _level ? _level : Object().GetInParents<FarmerCareerContext>()->NextRow();
    if (!level) return;
    for (const auto* reward : OnePerPicture(level->Rewards))
        _instantiator->InstantiateWithObjectContext(_tile, *reward, &Object());
}

} // namespace Quorvel::Tillwick
