#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Tells the player why a purchase has failed or must wait.
class IPurchaseErrorUiPresenter {
public:
    virtual ~IPurchaseErrorUiPresenter() = default;
    virtual void ShowNoInternetConnection() = 0;
    virtual void ShowPendingPaymentPopup(const std::string& storeProductId) = 0;
    virtual void ShowPurchaseFailed() = 0;
};

} // namespace Quorvel::Tillwick
