/*
 * Keeps a text in step with one product's price, which it looks up by bundleId whenever the
 * store's ProductDataFetched property sends a value.
 */
#include "Tillwick.Game/shop/store/IAPPriceText.h"

#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<IAPPriceText> listed;

void IAPPriceText::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<IAPPriceText>(info).Field("bundleId", &IAPPriceText::bundleId);
}

void IAPPriceText::OnStart() {
    Add(_store->ProductDataFetched().Subscribe([this](bool) {
        const auto item = IAPManager::Find(bundleId);
        const auto price = item ? item->asDictionary()["Price"] : "";
        // Without a known price, the text that is already there stays.
        if (!price.empty()) Get<Kiln::Text>()->SetText(price);
    }));
}

} // namespace Quorvel::Tillwick
