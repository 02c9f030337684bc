#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class BirdAdManager;
struct Reward;

// The reward tiles in the bird's menus, made again whenever a menu opens. Each menu sets only the parents
// that it needs.
class BirdRewardTiles : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnEnabled() override { Fill(); }

private:
    void Fill();
    void ShowAll();
    void ShowBrought();
    void ShowChoices();
    Kiln::SceneObject& Make(const ObjectTemplate& source, const Reward& reward, Kiln::SceneObject& place);

    Kiln::Need<BirdAdManager> _manager{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};

    ObjectTemplate _birdRewardPrefab;
    ObjectTemplate _birdRewardSelectablePrefab;
    Kiln::Ref<Kiln::SceneObject> _birdRewardsParent; // for all possible rewards
    Kiln::Ref<Kiln::SceneObject> _rewardMenuRewardsParent;
    Kiln::Ref<Kiln::SceneObject> _rewardMenuSelectionParent;
};

} // namespace Quorvel::Tillwick
