#include "Tillwick.Game/offers/noads/NoAdsRecord.h"

#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

namespace {

constexpr const char* recordKey = "NoAds";
constexpr const char* grantKey = "Grant";
constexpr const char* hasPaidKey = "HasNonNoAdsPurchase";

using Packages = std::map<std::string, NoAdsPackage>;

Json WritePackages(const Packages& packages) {
    Json json(Json::Kind::Object);
    for (const auto& [product, package] : packages)
        json.Add(product, package.ToJSON());
    return json;
}

Packages ReadPackages(const Json& json) {
    Packages packages;
    for (const auto& [product, value] : json.Members())
        if (const auto package = NoAdsPackage::FromJSON(value)) packages.emplace(product, *package);
    return packages;
}

} // namespace

Json NoAdsGrant::ToJSON() const {
    return Json::Object({{"Package", Package.ToJSON()},
                         {"TransactionId", TransactionId},
                         {"EndUtc", EndUtc},
                         {"IsEndTold", IsEndTold}});
}

NoAdsGrant NoAdsGrant::FromJSON(const Json& json) {
    using namespace JSONExtracting;
    const auto* package = json.Find("Package");
    return {package ? NoAdsPackage::FromJSON(*package).value_or(NoAdsPackage()) : NoAdsPackage(),
            asString(json, "TransactionId", [] { return ""; }), asLong(json, "EndUtc", [] { return 0; }),
            asBool(json, "IsEndTold", [] { return false; })};
}

void NoAdsAutoShowRecord::ListKeys(SaveKeys& keys) {
    keys.Value("LastAutoShownUtc", LastAutoShownUtc, -1);
    keys.Value("AutoShownSession", AutoShownSession, -1);
    keys.Value("ManualSuppressedSession", ManualSuppressedSession, -1);
    keys.Value("PromoSkippedSession", PromoSkippedSession, -1);
}

void NoAdsRecord::ListKeys(SaveKeys& keys) {
    keys.Value(hasPaidKey, HasNonNoAdsPurchase);
    keys.Custom(
        grantKey, Grant, [](const NoAdsGrant& grant) { return grant.ToJSON(); }, NoAdsGrant::FromJSON);
    keys.Custom("LastKnown", LastKnown, WritePackages, ReadPackages);
    keys.Record("AutoShow", AutoShow);
}

void NoAdsRecord::Adopt(const NoAdsRecord& other) {
    if (other.Grant.EndUtc > Grant.EndUtc) Grant = other.Grant;
    HasNonNoAdsPurchase |= other.HasNonNoAdsPurchase;
}

void NoAdsRecord::KeepIn(Json& save) const {
    const auto* found = save.Find(recordKey);
    auto record = found ? *found : Json(Json::Kind::Object);
    const auto* other = record.Find(grantKey);
    const bool endsLater = Grant.EndUtc > (other ? NoAdsGrant::FromJSON(*other).EndUtc : 0);
    if (endsLater) record.Set(grantKey, Grant.ToJSON());
    if (HasNonNoAdsPurchase) record.Set(hasPaidKey, true);
    if (endsLater || HasNonNoAdsPurchase) save.Set(recordKey, std::move(record));
}

} // namespace Quorvel::Tillwick
