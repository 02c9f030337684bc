/*
 * Searches the catalog's list for one asset by type, address and label. The fallback search
 * repeats the strict one with weaker labels until something matches. Both return a pointer into
 * the catalog's own list, so a result must not be used after that list has changed.
 */
#include "ORBSDK.ContentManagement/catalog/InternalResourcesCatalogManager.h"

#include "ORBSDK.ContentManagement/catalog/AddressablesLabels.h"

#include <algorithm>

namespace Quorvel::InternalResourcesCatalogManager {

const ResourceLocation* CollectResourceLocation(const AssetCatalog& catalog, std::type_index type,
                                                const AddressLabelPair& pair) {
    // Empty parts match everything, so without this check an empty pair would return the first
    // asset of the type.
    if (pair == AddressLabelPair()) return nullptr;
    const auto& all = catalog.Locations();
    const auto found = std::ranges::find_if(all, [&](const ResourceLocation& location) {
        return location.Type == type && (pair.Address.empty() || location.Address == pair.Address) &&
               (pair.Label.empty() || location.Label == pair.Label);
    });
    return found == all.end() ? nullptr : &*found;
}

const ResourceLocation* CollectResourceLocationWithFallback(const AssetCatalog& catalog, std::type_index type,
                                                            AddressLabelPair pair) {
    const auto* found = CollectResourceLocation(catalog, type, pair);
    while (!found && !pair.Label.empty()) {
        // A label "Big" is followed by the default label and then by none, which ends the loop.
        // The default label goes straight to none.
        pair.Label = pair.Label == AddressablesLabels::Default ? "" : AddressablesLabels::Default;
        found = CollectResourceLocation(catalog, type, pair);
    }
    return found;
}

} // namespace Quorvel::InternalResourcesCatalogManager
