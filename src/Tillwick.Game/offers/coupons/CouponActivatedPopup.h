#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

// Shows the packs for which a coupon counts, as they stand in the shop.
class CouponActivatedPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _pack;
    Kiln::Ref<Kiln::SceneObject> _packs;
};

} // namespace Quorvel::Tillwick
