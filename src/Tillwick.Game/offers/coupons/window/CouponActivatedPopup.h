#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

// Shows the packs that a coupon makes bigger.
class CouponActivatedPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

private:
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _card;
    Kiln::Ref<Kiln::SceneObject> _cards;
};

} // namespace Quorvel::Tillwick
