#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class IAPManager;
class ILocalizationService;

// Stands on a PriceButton that sells a product for money, and shows the store's price, or that the payment
// is still pending. What a tap does is up to the button.
class PurchaseView : public Kiln::Component {
public:
    void SetProduct(const std::string& storeProductId);

private:
    void Refresh();

    Kiln::Need<const IAPManager> _store{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    std::string _product;
};

} // namespace Quorvel::Tillwick
