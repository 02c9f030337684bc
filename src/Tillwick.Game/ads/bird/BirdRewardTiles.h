#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class BirdAdManager;
struct Reward;

// The tiles in the bird's menus. Each place is filled whenever its menu opens; a menu has those that it
// needs.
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
    Kiln::Ref<Kiln::SceneObject> _birdRewardsParent; // for all that it can bring
    Kiln::Ref<Kiln::SceneObject> _rewardMenuRewardsParent;
    Kiln::Ref<Kiln::SceneObject> _rewardMenuSelectionParent;
};

} // namespace Quorvel::Tillwick
