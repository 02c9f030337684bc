#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

struct CareerRewardData;

// Shows all that a level of the career pays.
class FarmerCareerRewardPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    Kiln::Need<const CareerRewardData> _data{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _rewardPrefab;
    Kiln::Ref<Kiln::SceneObject> _rewards;
};

} // namespace Quorvel::Tillwick
