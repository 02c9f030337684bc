#pragma once

#include "Tillwick.Game/shop/store/IAPItem.h"

#include <string>

// The products that cards of chains are paid with.
namespace Quorvel::Tillwick::ChainOfferIapRows {

inline constexpr const char* BundlePrefix = "chain_offer_";
inline bool IsChainRow(const std::string& bundleId) { return bundleId.starts_with(BundlePrefix); }

// The product with what its card holds.
inline IAPItem PaidRow(IAPItem row, const Reward& reward) {
    row.Reward = reward;
    row.ExtraRewards.clear();
    return row;
}

} // namespace Quorvel::Tillwick::ChainOfferIapRows
