/*
 * Rebuilds the reward tiles for whichever parents the menu has set. Each fill destroys the old
 * tiles, asks the ad manager for its current rewards and makes one tile per reward, numbered from
 * 0 in list order. That number is the id which the tiles compare with the bird's level or
 * selection, so the manager's order decides what a tile stands for.
 */
#include "Tillwick.Game/ads/bird/BirdRewardTiles.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/ads/bird/BirdAdManager.h"
#include "Tillwick.Game/ads/bird/BirdAdRewardItem.h"
#include "Tillwick.Game/ads/bird/BirdAdSelectableItem.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<BirdRewardTiles> listed;

void BirdRewardTiles::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BirdRewardTiles>(info)
        .Field("BirdRewardPrefab", &BirdRewardTiles::_birdRewardPrefab)
        .Field("BirdRewardSelectablePrefab", &BirdRewardTiles::_birdRewardSelectablePrefab)
        .Field("BirdRewardsParent", &BirdRewardTiles::_birdRewardsParent)
        .Field("RewardMenuRewardsParent", &BirdRewardTiles::_rewardMenuRewardsParent)
        .Field("RewardMenuSelectionParent", &BirdRewardTiles::_rewardMenuSelectionParent);
}

// The bird may come back while the player watches an ad for it. The ad then adds a reward to the open menu.
void BirdRewardTiles::OnCreated() {
    // Only a menu that lists the brought rewards refills on feeding; the others change when they
    // are next enabled.
    if (_rewardMenuRewardsParent) Add(_manager->Fed().Subscribe([this](const std::string&) { Fill(); }));
}

void BirdRewardTiles::Fill() {
    // Old tiles go first, because the methods below only add tiles and a refill would otherwise
    // show each reward twice.
    for (const auto& place : {_birdRewardsParent, _rewardMenuRewardsParent, _rewardMenuSelectionParent})
        if (place) RXExt::DestroyAndNotifyChildren(*place);
    if (_birdRewardsParent) ShowAll();
    if (_rewardMenuRewardsParent) ShowBrought();
    if (_rewardMenuSelectionParent) ShowChoices();
}

void BirdRewardTiles::ShowAll() {
    int id = 0;
    for (const auto& reward : _manager->AllRewards())
        Make(_birdRewardPrefab, reward, *_birdRewardsParent).Get<BirdAdRewardItem>()->Show(id++, false);
}

void BirdRewardTiles::ShowBrought() {
    int id = 0;
    // Passing true makes Show return before it uses the id, so these tiles don't follow the bird's
    // level.
    for (const auto& reward : _manager->BroughtRewards())
        Make(_birdRewardPrefab, reward, *_rewardMenuRewardsParent).Get<BirdAdRewardItem>()->Show(id++, true);
}

void BirdRewardTiles::ShowChoices() {
    int id = 0;
    for (const auto& reward : _manager->Choices())
        Make(_birdRewardSelectablePrefab, reward, *_rewardMenuSelectionParent)
            .Get<BirdAdSelectableItem>()
            ->Show(id++);
}

Kiln::SceneObject& BirdRewardTiles::Make(const ObjectTemplate& source, const Reward& reward,
                                         Kiln::SceneObject& place) {
    // The tile gets its own copy of the reward, so it doesn't depend on the manager's list staying
    // unchanged.
    return _instantiator->InstantiateWithObjectContext(source, std::make_shared<Reward>(reward), &place);
}

} // namespace Quorvel::Tillwick
