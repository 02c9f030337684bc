#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

// Shows the packs for which a coupon counts, as they stand in the shop.
class CouponActivatedPopup : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const GameInstantiator& instantiator) { _instantiator = &instantiator; }
    static constexpr auto Injection = &CouponActivatedPopup::Init;
    void OnCreated() override;

private:
    const GameInstantiator* _instantiator = nullptr;
    ObjectTemplate _pack;
    Kiln::Ref<Kiln::SceneObject> _packs;
};

} // namespace Quorvel::Tillwick
