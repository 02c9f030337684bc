/*
 * Converts a purchase to JSON and back; both directions must use the same member names, or a
 * written value reads back as 0.
 */
#include "Tillwick.Core/player/PurchaseRecord.h"

#include "Tillwick.Core/data/JSONExtracting.h"

namespace Quorvel {

Kiln::Json PurchaseRecord::toJSON() const {
    return Kiln::Json::Object({{"Ticks", Ticks}, {"FixedPrice", FixedPrice}});
}

PurchaseRecord PurchaseRecord::fromJSON(const Kiln::Json& json) {
    return {JSONExtracting::asLong(json, "Ticks", [] { return 0; }),
            JSONExtracting::asInt(json, "FixedPrice", [] { return 0; })};
}

} // namespace Quorvel
