#include "Tillwick.Game/shop/store/PurchaseNote.h"

#include "Tillwick.Core/data/JSONExtracting.h"

namespace Quorvel::Tillwick {

using Kiln::JsonObject;

JsonObject PurchaseNote::ToJSON() const {
    JsonObject json(JsonObject::Type::OBJECT);
    json.AddField("StoreProductId", StoreProductId);
    json.AddField("Contents", JsonObject::Parse(Contents));
    json.AddField("Placement", Placement);
    json.AddField("CalendarMonth", CalendarMonth);
    json.AddField("TransactionId", TransactionId);
    return json;
}

PurchaseNote PurchaseNote::FromJSON(const JsonObject& json) {
    using namespace JSONExtracting;
    const auto nothing = [] { return std::string(); };
    return {asString(json, "StoreProductId", nothing),
            asJSONObject(json, "Contents", JsonObject::Type::OBJECT).Print(),
            asString(json, "Placement", nothing), asInt(json, "CalendarMonth", [] { return 0; }),
            asString(json, "TransactionId", nothing)};
}

} // namespace Quorvel::Tillwick
