#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

struct CareerRewardData;

// Shows a tile for each reward of a career level: the level that the popup was opened for, or else the next
// one.
class CareerRewardTiles : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const CareerRewardData* level) { _level = level; }
    static constexpr auto Injection = &CareerRewardTiles::Init;
    void OnEnabled() override;

private:
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    const CareerRewardData* _level = nullptr;
    ObjectTemplate _tile;
};

} // namespace Quorvel::Tillwick
