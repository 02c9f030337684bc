#pragma once

#include "Tillwick.Game/shop/store/IAPItem.h"

#include <string>

// The store's products that players buy as cards of a chain offer.
namespace Quorvel::Tillwick::ChainOfferIapRows {

inline constexpr const char* BundlePrefix = "chain_offer_";
inline bool IsChainRow(const std::string& bundleId) { return bundleId.starts_with(BundlePrefix); }

// Returns the product with the card's reward as its contents.
inline IAPItem PaidRow(IAPItem row, const Reward& reward) {
    row.Reward = reward;
    row.ExtraRewards.clear();
    return row;
}

} // namespace Quorvel::Tillwick::ChainOfferIapRows
