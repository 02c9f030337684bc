/*
 * Reads the table of products and finds products in it. ReadItems lets parseIAPs turn the rows
 * into products and check them, and then refills Items, the shared dictionary that the lookups
 * search. It must run before them, because Items starts empty.
 */
#include "Tillwick.Game/shop/store/IAPCatalog.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/offers/noads/NoAdsSkus.h"
#include "Tillwick.Game/shop/store/CouponGrant.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// Columns are read by position, so this must change together with the table's layout. The lambdas
// give the fallback values of columns that may be left out.
static std::shared_ptr<IAPItem> ReadItem(const TSVRow& row) {
    using namespace TSVExtracting;
    const auto text = toError<std::string>();
    const auto item = std::make_shared<IAPItem>();
    item->BundleId = asString(row, 0, text);
    item->StoreProductId = asString(row, 1, text);
    item->IAPType = asCustom<IAPType>(row, 2, IAPItem::toIAPType, toError<IAPType>());
    item->Name = asString(row, 3, text);
    item->Reward = Reward::parseReward(asString(row, 4, text));
    // Each of the four columns adds an entry, even without a reward, so an extra reward keeps its
    // place in the list.
    for (int column = 5; column <= 8; ++column)
        item->ExtraRewards.push_back(
            Reward::parseReward(asString(row, column, [](const auto&) { return "noneX1"; })));
    item->OnSale = asBool(row, 9, [](const auto&) { return false; });
    item->OldPriceId = asString(row, 10, text);
    item->ReferencePrice = asFloat(row, 11, toError<float>());
    item->FixedPrice = asInt(row, 12, [](const auto&) { return 0; });
    item->AvailableSegments =
        IAPCatalog::ParseAvailableSegments(asString(row, 13, [](const auto&) { return ""; }));
    return item;
}

// Returns what is wrong with a No Ads package, or an empty text. These packages are offered side by side, so
// each needs its own id in the store, which has one price for each id.
static std::string FindPackageViolation(const IAPCatalog::Catalog& items, const IAPItem& item) {
    const auto& id = item.StoreProductId;
    // Other products aren't checked here and may share a store id.
    if (!NoAdsSkus::IsNoAdsProduct(item)) return "";
    if (Kiln::Trim(id).empty()) return "store id is missing";
    // The item itself isn't in the dictionary yet, so this compares it with the accepted rows
    // above it. Of two packages with the same store id, the first stays and the second is left
    // out.
    const bool isTwice = std::ranges::any_of(items, [&id](const auto& other) {
        return NoAdsSkus::IsNoAdsProduct(*other.second) && other.second->StoreProductId == id;
    });
    return isTwice ? "store id '" + id + "' is listed twice" : "";
}

IAPCatalog::Catalog IAPCatalog::parseIAPs() {
    return TSVParser::parser().ParseResource<Catalog>("iap", [](const TSVTable& rows) {
        Catalog items;
        for (const auto& item : TSVExtracting::ReadRows(rows, ReadItem)) {
            // A repeated bundle id stops the reading of the whole table, while a faulty No Ads
            // package costs only its own row.
            if (items.Find(item->BundleId))
                throw Kiln::FormatError("There are two products with the id " + item->BundleId);
            const auto problem = FindPackageViolation(items, *item);
            if (problem.empty())
                items.Set(item->BundleId, item);
            else
                Debug::LogErrorFormat("[NoAds] iap row '{0}': {1}: not a No Ads product", item->BundleId,
                                      problem);
        }
        return items;
    });
}

void IAPCatalog::ReadItems() {
    // Parsed before the old products are cleared, so an exception leaves Items as it was.
    const auto products = parseIAPs();
    // The new products are new objects whose store data is empty until the store sends it again.
    // Code that still holds an old product keeps that object.
    Items.Clear();
    for (const auto& [id, item] : products)
        Items.Set(id, item);
}

std::set<std::string> IAPCatalog::ParseAvailableSegments(const std::string& text) {
    std::set<std::string> segments;
    // Spaces, empty parts and repeats disappear: "a; b;;a" gives "a" and "b".
    for (const auto& part : Kiln::Split(text, ';'))
        if (const auto name = Kiln::Trim(part); !name.empty()) segments.emplace(name);
    return segments;
}

std::shared_ptr<const IAPItem> IAPCatalog::Find(const std::string& bundleId) {
    const auto* item = Items.Find(bundleId);
    return item ? *item : nullptr;
}

std::shared_ptr<const IAPItem> IAPCatalog::ResolveBySku(const std::string& storeProductId) {
    // An empty id would otherwise match a product that has none in the store.
    if (storeProductId.empty()) return nullptr;
    for (const auto& [_, item] : Items)
        if (item->StoreProductId == storeProductId) return item;
    return nullptr;
}

std::shared_ptr<const IAPItem> IAPCatalog::GemPack(int number) {
    // The number must be at least 1, because PackNumber gives 0 for products that aren't packs of
    // the shop.
    for (const auto& [_, item] : Items)
        if (EligibleGemPacks::PackNumber(*item) == number) return item;
    return nullptr;
}

std::shared_ptr<const IAPItem> IAPCatalog::FirstWith(RewardType reward) {
    // Only the main reward counts, not the extra ones. If several products match, the order of
    // Items decides.
    for (const auto& [_, item] : Items)
        if (item->Reward.Type == reward) return item;
    return nullptr;
}

} // namespace Quorvel::Tillwick
