/*
 * Maps three kinds of purchase trouble to dialogs that differ only in their key prefix and
 * product.
 */
#pragma once

#include "Tillwick.Game/shop/store/IPurchaseErrorUiPresenter.h"

namespace Quorvel::Tillwick {

class ILocalizationService;
class ISystemDialog;

// Shows dialogs above everything else, like the store's own.
class PurchaseErrorDialogs : public IPurchaseErrorUiPresenter {
public:
    PurchaseErrorDialogs(ISystemDialog& dialog, const ILocalizationService& texts)
        : _dialog(dialog), _texts(texts) {}

    void ShowNoInternetConnection() override { Show("Store.Offline"); }
    void ShowPendingPaymentPopup(const std::string& storeProductId) override;
    void ShowPurchaseFailed() override { Show("Store.Failed"); }

private:
    // The product fills "{0}" in the body; it stays empty for the offline and failed dialogs.
    void Show(const std::string& key, const std::string& product = "");

    // Held by reference, so both must outlive this object.
    ISystemDialog& _dialog;
    const ILocalizationService& _texts;
};

} // namespace Quorvel::Tillwick
