/*
 * Converts a purchase note to and from the JSON in a save, and merges it into another save without
 * doubling it.
 */
#include "Tillwick.Game/shop/store/PurchaseNote.h"

#include "Kiln/json/JsonTable.h"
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
    // WaitsForFarm is stored under the key "IsPaid", and FromJSON reads it from there, so both
    // must change together.
    json.Add("IsPaid", WaitsForFarm);
    if (IsReported) json.Add("IsReported", true);
    return json;
}

PurchaseNote PurchaseNote::FromJSON(const Json& json) {
    using namespace JSONExtracting;
    const auto nothing = [] { return std::string(); };
    const auto* noAds = json.Find("NoAds");
    // The values are matched to the fields by position, so their order must stay that of the
    // struct's declaration.
    return {asString(json, "StoreProductId", nothing),
            asJSONObject(json, "Contents", Json::Kind::Object).PrintSave(),
            asString(json, "Placement", nothing),
            asInt(json, "CalendarMonth", [] { return 0; }),
            noAds ? NoAdsPackage::FromJSON(*noAds) : std::nullopt,
            asString(json, "TransactionId", nothing),
            asString(json, "Farm", [] { return MainArguments::DEFAULT_ID; }),
            asBool(json, "IsPaid", [] { return false; }),
            asBool(json, "IsReported", [] { return false; })};
}

void PurchaseNote::AddTo(Json& save) const {
    if (WaitsForFarm) return;
    constexpr const char* key = "PurchaseNotes";
    const auto* found = save.Find(key);
    auto notes = found ? found->Items() : std::vector<Json>();
    const auto note = ToJSON();
    auto unreported = note; // the server's copy may have this note without the mark
    unreported.Remove("IsReported");
    // If the copy holds the note without the mark, the marked one takes its place, and the count
    // below is then 1, so nothing is appended. Notes are compared whole: one that differs in its
    // TransactionId, for example, counts as another purchase and is added.
    std::ranges::replace(notes, unreported, note);
    if (std::ranges::count(notes, note) == 0) notes.push_back(note);
    save.Set(key, Kiln::ToJson(notes));
}

} // namespace Quorvel::Tillwick
