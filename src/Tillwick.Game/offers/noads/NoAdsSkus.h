#pragma once

#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

#include <memory>

namespace Quorvel::Tillwick {

struct IAPItem;

// The products that buy No Ads. Their days and gems depend on the campaign that sells them.
namespace NoAdsSkus {

bool IsNoAdsProduct(const IAPItem& item);
// The other No Ads products last for some days.
bool IsLifetime(const IAPItem& item);
// Returns the product with this id, or null if it isn't a No Ads product. Campaigns need it before there is a
// farm.
std::shared_ptr<const IAPItem> TryGetProductByBundleId(const std::string& bundleId);
// Returns the slot of a product that no campaign offers now, by its id in the store. Of the products that
// last for some days, the first in the table has Package1.
std::optional<NoAdsSlot> TryGetSlot(const std::string& sku);

} // namespace NoAdsSkus

} // namespace Quorvel::Tillwick
