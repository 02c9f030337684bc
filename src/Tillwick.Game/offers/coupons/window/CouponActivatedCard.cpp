/*
 * Fills one card with a pack's name, art and gem amounts, then sets the price whenever the store
 * reports on its product data. OnCreated dereferences _item, so Init must have run before it.
 */
#include "Tillwick.Game/offers/coupons/window/CouponActivatedCard.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/coupons/window/CouponCardDecorator.h"
#include "Tillwick.Game/shop/page/IAPMenuItem.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CouponActivatedCard> listed;

void CouponActivatedCard::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CouponActivatedCard>(info)
        .Field("Name", &CouponActivatedCard::_name)
        .Field("Price", &CouponActivatedCard::_price)
        .Field("PackArt", &CouponActivatedCard::_packArt);
}

void CouponActivatedCard::OnCreated() {
    Object().SetName(_item->Name);
    _name->SetText(_texts->Text(_item->Name));
    _packArt->SetPicture({IAPMenuItem::PackArtResource(*_item)});
    Get<CouponCardDecorator>()->Show(*_item);
    Add(_store->ProductDataFetched().Subscribe([this](bool) { ShowPrice(); }));
}

void CouponActivatedCard::ShowPrice() {
    const auto& product = *_item->StoreProduct;
    // Without a product, or with an empty price text, the whole price object is hidden. The old
    // text may stay in it, since nobody sees it.
    _price->Object().SetActive(product && !product->Price.empty());
    if (product) _price->SetText(product->Price);
}

} // namespace Quorvel::Tillwick
