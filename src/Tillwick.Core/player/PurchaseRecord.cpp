#include "Tillwick.Core/player/PurchaseRecord.h"

#include "Tillwick.Core/data/JSONExtracting.h"

namespace Quorvel {

Kiln::JsonObject PurchaseRecord::toJSON() const {
    Kiln::JsonObject json(Kiln::JsonObject::Type::OBJECT);
    json.AddField("Ticks", Ticks);
    json.AddField("FixedPrice", FixedPrice);
    return json;
}

PurchaseRecord PurchaseRecord::fromJSON(const Kiln::JsonObject& json) {
    return {JSONExtracting::asLong(json, "Ticks", [] { return 0; }),
            JSONExtracting::asInt(json, "FixedPrice", [] { return 0; })};
}

} // namespace Quorvel
