#include "Tillwick.Core/player/PurchaseRecord.h"

#include "Tillwick.Core/data/JSONExtracting.h"

namespace Quorvel {

Kiln::Json PurchaseRecord::toJSON() const {
    Kiln::Json json(Kiln::Json::Kind::Object);
    json.Add("Ticks", Ticks);
    json.Add("FixedPrice", FixedPrice);
    return json;
}

PurchaseRecord PurchaseRecord::fromJSON(const Kiln::Json& json) {
    return {JSONExtracting::asLong(json, "Ticks", [] { return 0; }),
            JSONExtracting::asInt(json, "FixedPrice", [] { return 0; })};
}

} // namespace Quorvel
