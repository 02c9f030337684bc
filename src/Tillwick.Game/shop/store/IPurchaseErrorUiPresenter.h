#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Tells the player why there is nothing yet for the money.
class IPurchaseErrorUiPresenter {
public:
    virtual ~IPurchaseErrorUiPresenter() = default;
    virtual void ShowNoInternetConnection() = 0;
    virtual void ShowPendingPaymentPopup(const std::string& storeProductId) = 0;
    // The purchase has failed, and nothing was paid.
    virtual void ShowPurchaseFailed() = 0;
};

} // namespace Quorvel::Tillwick
