#include "Tillwick.Game/shop/store/PurchaseNote.h"

#include "Tillwick.Core/data/JSONExtracting.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::Json;

Json PurchaseNote::ToJSON() const {
    auto json = Json::Object({{"StoreProductId", StoreProductId},
                              {"Contents", Json::ParseSave(Contents)},
                              {"Placement", Placement},
                              {"CalendarMonth", CalendarMonth}});
    if (NoAds) json.Add("NoAds", NoAds->ToJSON());
    json.Add("TransactionId", TransactionId);
    json.Add("Farm", Farm);
    json.Add("IsPaid", IsPaid);
    return json;
}

PurchaseNote PurchaseNote::FromJSON(const Json& json) {
    using namespace JSONExtracting;
    const auto nothing = [] { return std::string(); };
    const auto* noAds = json.Find("NoAds");
    return {asString(json, "StoreProductId", nothing),
            asJSONObject(json, "Contents", Json::Kind::Object).PrintSave(),
            asString(json, "Placement", nothing),
            asInt(json, "CalendarMonth", [] { return 0; }),
            noAds ? NoAdsPackage::FromJSON(*noAds) : std::nullopt,
            asString(json, "TransactionId", nothing),
            asString(json, "Farm", [] { return MainArguments::DEFAULT_ID; }),
            asBool(json, "IsPaid", [] { return false; })};
}

void PurchaseNote::AddTo(Json& save) const {
    constexpr const char* key = "PurchaseNotes";
    const auto* found = save.Find(key);
    auto notes = found ? *found : Json(Json::Kind::Array);
    const auto note = ToJSON();
    if (IsPaid || std::ranges::count(notes.Items(), note) > 0) return;
    notes.Add(note);
    save.Set(key, std::move(notes));
}

} // namespace Quorvel::Tillwick
