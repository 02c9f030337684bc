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
    void Init(const IAPManager& store, const ILocalizationService& texts);
    static constexpr auto Injection = &PurchaseView::Init;

    void SetProduct(const std::string& storeProductId);

private:
    void Refresh();

    const IAPManager* _store = nullptr;
    const ILocalizationService* _texts = nullptr;
    std::string _product;
};

} // namespace Quorvel::Tillwick
