#pragma once

#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

#include <memory>

namespace Quorvel::Tillwick {

struct IAPItem;

// The products that buy a game without ads. What they hold besides is up to the campaign that sells them.
namespace NoAdsSkus {

bool IsNoAdsProduct(const IAPItem& item);
// The others are for some days.
bool IsLifetime(const IAPItem& item);
// The product with that id, or null when it buys something else. Campaigns ask for it before there is a farm.
std::shared_ptr<const IAPItem> TryGetProductByBundleId(const std::string& bundleId);
// The place of a product that no campaign offers now, by its id in the store: as they stand in the table.
std::optional<NoAdsSlot> TryGetSlot(const std::string& sku);

} // namespace NoAdsSkus

} // namespace Quorvel::Tillwick
