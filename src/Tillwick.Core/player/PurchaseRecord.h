#pragma once

#include "Kiln/json/Json.h"

#include <cstdint>

namespace Quorvel {

// One purchase that the player made, with its price in cents, as in the catalog.
struct PurchaseRecord {
    std::int64_t Ticks = 0;
    std::int32_t FixedPrice = 0;

    Kiln::Json toJSON() const;
    // Missing or invalid members become 0.
    static PurchaseRecord fromJSON(const Kiln::Json& json);

    friend bool operator==(const PurchaseRecord&, const PurchaseRecord&) = default;
};

} // namespace Quorvel
