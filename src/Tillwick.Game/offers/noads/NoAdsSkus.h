#pragma once

#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

#include <memory>

namespace Quorvel::Tillwick {

struct IAPItem;

// The products that buy a game without ads. What they hold besides is up to the campaign that sells them.
namespace NoAdsSkus {

bool IsNoAdsProduct(const IAPItem& item);
// Whether the product can be sold in that place: the ones for some days only in the first two.
bool Fits(const IAPItem& item, NoAdsSlot slot);
// The product with that id, or null when it buys something else. Campaigns ask for it before there is a farm.
std::shared_ptr<const IAPItem> Find(const std::string& bundleId);

} // namespace NoAdsSkus

} // namespace Quorvel::Tillwick
