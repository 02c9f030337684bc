#pragma once

#include "Tillwick.Game/shop/store/IAPManager.h"

#include <string>

namespace Quorvel::Tillwick {

struct ChainOfferConfig;

// Checks whether this game can run a chain: its length, its rewards, and whether the catalog has the products
// that pay for its cards.
class ChainOfferContentValidator {
public:
    static constexpr int MinCards = 2;
    static constexpr int MaxCards = 64;

    // If it returns false, the reason says what is wrong.
    static bool TryValidate(const ChainOfferConfig& content, const IAPManager::Catalog& catalog,
                            std::string& reason);
};

} // namespace Quorvel::Tillwick
