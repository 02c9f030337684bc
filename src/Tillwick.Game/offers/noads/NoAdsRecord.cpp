/*
 * Keeps the list of No Ads payments, stores it in the save and merges it with the record of
 * another farm. Grants enter the list through Add, except where a save is read or Adopt swaps in
 * the other farm's whole list. Add keeps them sorted and moves overlapping days back, which is why
 * Last can simply take the final element.
 */
#include "Tillwick.Game/offers/noads/NoAdsRecord.h"

#include "Tillwick.Game/save/SaveKeys.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::Json;

namespace {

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

Json WriteGrants(const std::vector<NoAdsGrant>& grants) {
    Json json(Json::Kind::Array);
    for (const auto& grant : grants)
        json.Add(grant.ToJSON());
    return json;
}

std::vector<NoAdsGrant> ReadGrants(const Json& json) {
    std::vector<NoAdsGrant> grants;
    std::ranges::transform(json.Items(), std::back_inserter(grants), NoAdsGrant::FromJSON);
    return grants;
}

} // namespace

// Payments with an id are compared by it alone. Restored grants have none, so two of them are the
// same if their slots match, and a restored grant never equals one with an id.
bool NoAdsGrant::IsSamePayment(const NoAdsGrant& other) const {
    return TransactionId == other.TransactionId &&
           (!TransactionId.empty() || Package.Slot == other.Package.Slot);
}

Json NoAdsGrant::ToJSON() const {
    return Json::Object({{"Package", Package.ToJSON()},
                         {"TransactionId", TransactionId},
                         {"EndUtc", EndUtc},
                         {"IsEndTold", IsEndTold}});
}

NoAdsGrant NoAdsGrant::FromJSON(const Json& json) {
    using namespace JSONExtracting;
    const auto* package = json.Find("Package");
    // A grant with an unreadable package is kept with the default one, unlike in ReadPackages,
    // which skips such entries. Its Days are then 0, so it begins where it ends, but its end still
    // counts.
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
    keys.Value("HasNonNoAdsPurchase", HasNonNoAdsPurchase);
    auto last = Last(); // the only grant that older versions know
    keys.Custom("Grant", last, [](const NoAdsGrant& grant) { return grant.ToJSON(); }, NoAdsGrant::FromJSON);
    keys.Custom("LastKnown", LastKnown, WritePackages, ReadPackages);
    keys.Record("AutoShow", AutoShow);
    // Without a list of grants, the single one read above becomes the list, unless its EndUtc is
    // 0, which marks an empty grant. This is why "Grant" has to be listed before "Grants".
    keys.Custom("Grants", Grants, WriteGrants, ReadGrants,
                [&last] { return last.EndUtc > 0 ? std::vector{last} : std::vector<NoAdsGrant>(); });
}

void NoAdsRecord::Add(const NoAdsGrant& grant) {
    constexpr std::size_t grantsKept = 200;
    const auto isSame = [&grant](const NoAdsGrant& other) { return other.IsSamePayment(grant); };
    if (const auto known = std::ranges::find_if(Grants, isSame); known != Grants.end()) {
        // The flag can only be set here, never cleared, so adding an older copy of a payment
        // doesn't cause its end to be told again.
        known->IsEndTold |= grant.IsEndTold;
        return;
    }
    Grants.push_back(grant);
    std::ranges::stable_sort(Grants, {}, &NoAdsGrant::BeginUtc);
    // Goes from front to back, since each end may push the next grant. Example: 30 days from day 0
    // end on day 30. A grant of 7 days bought on day 10 ends on day 17, gets 30 - 10 = 20 days
    // more and now runs from day 30 to 37. A lifetime grant has 0 days, so it begins at Never,
    // sorts last and isn't moved.
    for (std::size_t i = 1; i < Grants.size(); ++i)
        Grants[i].EndUtc += std::max<std::int64_t>(0, Grants[i - 1].EndUtc - Grants[i].BeginUtc());
    // A call adds at most one grant, so removing the earliest one is enough to bring 201 back to
    // 200.
    if (Grants.size() > grantsKept) Grants.erase(Grants.begin());
}

void NoAdsRecord::Adopt(const NoAdsRecord& other) {
    // If both records have the same payment with different dates, the dates of the record that ends later
    // count.
    auto rest = other.Grants;
    // After the swap, rest holds this farm's own grants. Add then appends only payments that the
    // kept list lacks. LastKnown and AutoShow aren't taken over from the other farm.
    if (other.Last().EndUtc > Last().EndUtc) std::swap(Grants, rest);
    for (const auto& grant : rest)
        Add(grant);
    HasNonNoAdsPurchase |= other.HasNonNoAdsPurchase;
}

void NoAdsRecord::AddTo(Json& save) const {
    if (Grants.empty() && !HasNonNoAdsPurchase) return; // adds no key: its absence marks older saves
    constexpr const char* key = "NoAds";
    // The merge happens in a separate record, so this one stays unchanged, and what only the other
    // save has isn't lost.
    NoAdsRecord other;
    SaveKeys::Reading(save).Record(key, other);
    other.Adopt(*this);
    save.Remove(key);
    SaveKeys::Writing(save).Record(key, other);
}

} // namespace Quorvel::Tillwick
