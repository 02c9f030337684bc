/*
 * Filters the catalog's locations by type and label, and narrows the result to one bundle's folder
 * on request.
 */
#include "ORBSDK.ContentManagement/catalog/ContentCatalogAddressesCollector.h"

#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"

#include <algorithm>

namespace Quorvel {

std::vector<std::string>
ContentCatalogAddressesCollector::CollectResourcesByLabel(std::type_index type,
                                                          const std::string& label) const {
    std::vector<std::string> addresses;
    for (const auto& location : _catalog.Locations())
        if (location.Type == type && location.Label == label) addresses.push_back(location.Address);
    // Makes the result independent of the order in which assets were added to the catalog.
    std::ranges::sort(addresses);
    return addresses;
}

std::vector<std::string>
ContentCatalogAddressesCollector::GatherBundleAddresses(std::type_index type, const std::string& bundleKey,
                                                        const std::string& bundleFolder) const {
    auto addresses = CollectResourcesByLabel(type, bundleFolder);
    // The folder name is also the label. The slashes keep "Spring2/Prefabs/" out of the results
    // for "Spring".
    const std::string folder = bundleKey + "/" + bundleFolder + "/";
    std::erase_if(addresses, [&](const std::string& address) { return !address.starts_with(folder); });
    return addresses;
}

} // namespace Quorvel
