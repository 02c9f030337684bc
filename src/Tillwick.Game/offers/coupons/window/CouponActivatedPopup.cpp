/*
 * Fills the popup with a card for each eligible gem pack in the catalog, in the order of the
 * bundle ids. Each card receives its item as context.
 */
#include "Tillwick.Game/offers/coupons/window/CouponActivatedPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CouponActivatedPopup> listed;

void CouponActivatedPopup::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CouponActivatedPopup>(info)
        .Field("Card", &CouponActivatedPopup::_card)
        .Field("Cards", &CouponActivatedPopup::_cards);
}

void CouponActivatedPopup::OnCreated() {
    for (const auto bundle : EligibleGemPacks::BundleIds) {
        const std::string id(bundle);
        const auto item = IAPManager::Find(id);
        // A pack missing from the catalog costs only its own card; the loop goes on with the rest.
        if (!item) {
            Debug::LogWarning("[Coupon] Activated card skipped; " + id + " is not in the catalog");
            continue;
        }
        _instantiator->InstantiateWithObjectContext(_card, *item, _cards.Get());
    }
}

} // namespace Quorvel::Tillwick
