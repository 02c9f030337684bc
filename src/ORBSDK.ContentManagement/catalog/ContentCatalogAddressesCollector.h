#pragma once

#include <string>
#include <typeindex>
#include <vector>

namespace Quorvel {

class AssetCatalog;

// Lists what the catalog has under a label.
class ContentCatalogAddressesCollector {
public:
    explicit ContentCatalogAddressesCollector(const AssetCatalog& catalog) : _catalog(catalog) {}

    // The addresses of all assets of this type with the label, sorted.
    std::vector<std::string> CollectResourcesByLabel(std::type_index type, const std::string& label) const;
    // The addresses in one folder of a bundle, "KEY/FOLDER/".
    std::vector<std::string> GatherBundleAddresses(std::type_index type, const std::string& bundleKey,
                                                   const std::string& bundleFolder) const;

private:
    const AssetCatalog& _catalog;
};

} // namespace Quorvel
