#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/save/PlayerCareerConfigParser.h"

namespace Quorvel::Tillwick {

// Shows all that a level of the career pays.
class FarmerCareerRewardPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const CareerRewardData& data, const GameInstantiator& instantiator);
    static constexpr auto Injection = &FarmerCareerRewardPopup::Init;
    void OnCreated() override;

private:
    CareerRewardData _data;
    const GameInstantiator* _instantiator = nullptr;
    ObjectTemplate _rewardPrefab;
    Kiln::Ref<Kiln::SceneObject> _rewards;
};

} // namespace Quorvel::Tillwick
