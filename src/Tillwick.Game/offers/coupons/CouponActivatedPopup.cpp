/*
 * Fills the popup with one object for each shop item that counts as an eligible gem pack, once,
 * when the popup is created.
 */
#include "Tillwick.Game/offers/coupons/CouponActivatedPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CouponActivatedPopup> listed;

void CouponActivatedPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CouponActivatedPopup>(info)
        .Field("Pack", &CouponActivatedPopup::_pack)
        .Field("Packs", &CouponActivatedPopup::_packs);
}

void CouponActivatedPopup::OnCreated() {
    for (const auto& [_, item] : IAPManager::Items)
        if (EligibleGemPacks::Contains(*item))
            _instantiator->InstantiateWithSubContext(
                _pack, [&item](Kiln::Container& container) { container.BindInstance(*item); }, _packs.Get());
}

} // namespace Quorvel::Tillwick
