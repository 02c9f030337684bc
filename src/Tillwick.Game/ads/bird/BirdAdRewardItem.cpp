/*
 * Switches one reward tile between two looks: a chick, or a tick that follows the bird's level
 * after Show has returned.
 */
#include "Tillwick.Game/ads/bird/BirdAdRewardItem.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<BirdAdRewardItem> listed;

void BirdAdRewardItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BirdAdRewardItem>(info)
        .Field("ClaimedIcon", &BirdAdRewardItem::_claimedIcon)
        .Field("ChickNode", &BirdAdRewardItem::_chickNode);
}

void BirdAdRewardItem::Show(int id, bool withChick) {
    _chickNode->SetActive(withChick);
    if (withChick) return;
    // With id 2 the tick is off at level 2 and on from level 3.
    const auto isClaimed = _player->BirdLevel.Map([id](int level) { return id < level; });
    Add(RXExt::SubscribeToActive(isClaimed, *_claimedIcon));
}

} // namespace Quorvel::Tillwick
