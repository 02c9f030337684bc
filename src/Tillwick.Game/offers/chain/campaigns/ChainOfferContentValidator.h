#pragma once

#include "Tillwick.Game/shop/store/IAPManager.h"

#include <string>

namespace Quorvel::Tillwick {

struct ChainOfferConfig;

// Whether this game can run a chain: how long it may be, what its cards may hold, and whether it sells the
// products that pay for them.
class ChainOfferContentValidator {
public:
    static constexpr int MinCards = 2;
    static constexpr int MaxCards = 64;

    // The reason says what is wrong, if anything.
    static bool TryValidate(const ChainOfferConfig& content, const IAPManager::Catalog& catalog,
                            std::string& reason);
};

} // namespace Quorvel::Tillwick
