/*
 * Builds each dialog from a key prefix, so "Store.Pending" leads to the texts
 * "Store.Pending.Title" and "Store.Pending.Body".
 */
#include "Tillwick.Game/shop/store/PurchaseErrorDialogs.h"

#include "Tillwick.Game/shop/store/IAPCatalog.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/ISystemDialog.h"

namespace Quorvel::Tillwick {

void PurchaseErrorDialogs::ShowPendingPaymentPopup(const std::string& storeProductId) {
    // A product that the catalog can't resolve appears under its store id, so the dialog still
    // names something.
    const auto item = IAPCatalog::ResolveBySku(storeProductId);
    Show("Store.Pending", item ? _texts.Text(item->Name) : storeProductId);
}

void PurchaseErrorDialogs::Show(const std::string& key, const std::string& product) {
    _dialog.Show({.title = _texts.Text(key + ".Title"),
                  .message = _texts.Text(key + ".Body", {product}),
                  .button = _texts.Text("Store.Ok")});
}

} // namespace Quorvel::Tillwick
