#include "Tillwick.Core/player/PurchaseRecord.h"

#include "Tillwick.Core/data/JSONExtracting.h"

namespace Quorvel {

Kiln::JSONObject PurchaseRecord::toJSON() const {
    Kiln::JSONObject json(Kiln::JSONObject::Type::OBJECT);
    json.AddField("Ticks", Ticks);
    json.AddField("FixedPrice", FixedPrice);
    return json;
}

PurchaseRecord PurchaseRecord::fromJSON(const Kiln::JSONObject& json) {
    return {JSONExtracting::asLong(json, "Ticks", [] { return 0; }),
            JSONExtracting::asInt(json, "FixedPrice", [] { return 0; })};
}

} // namespace Quorvel
