/*
 * Keeps the button's text current by working it out anew whenever product data arrives or the set
 * of pending products changes.
 */
#include "Tillwick.Game/shop/store/PurchaseView.h"

#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/parts/PriceButton.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PurchaseView> listed;

void PurchaseView::SetProduct(const std::string& storeProductId) {
    const bool isFirst = _product.empty();
    _product = storeProductId;
    // The subscriptions read _product when they fire, so a later product needs no new ones, only a
    // refresh.
    if (!isFirst) return Refresh();
    const auto refresh = [this](auto) { Refresh(); };
    Add(_store->ProductDataFetched().Subscribe(refresh));
    Add(_store->PendingProducts.CountChanges().Subscribe(refresh));
}

void PurchaseView::Refresh() {
    const auto item = IAPManager::ResolveBySku(_product);
    const bool hasPrice = item && *item->StoreProduct;
    const bool isPending = _store->PendingProducts.Contains(_product);
    // A pending payment goes before a known price; the general text stands in while there is no
    // price.
    Get<PriceButton>()->SetText(isPending  ? _texts->Text("Store.Pending.Price")
                                : hasPrice ? (*item->StoreProduct)->Price
                                           : _texts->Text("CODE.IapItem.Price.Text"));
}

} // namespace Quorvel::Tillwick
