#pragma once

#include "Kiln/objects/SceneObject.h"

#include <string>

namespace Quorvel::Tillwick {

class IAPManager;
class ILocalizationService;

// Shows the store's price on a PriceButton, or that a payment for the product is pending. What a tap does is
// up to the button.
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
