#pragma once

#include "ORBSDK.ContentManagement/catalog/AddressLabelPair.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel {

class ContentCatalogAddressesCollector;

// An object template of a bundle.
struct BundleEntry {
    std::string Name;
    std::string Address;
};

// Lists the bundles in the catalog by key, with their content. Empty until the catalog has been read. Nothing
// is returned for unknown or empty keys.
class ManifestAssetsRegistry {
public:
    explicit ManifestAssetsRegistry(const ContentCatalogAddressesCollector& collector)
        : _collector(collector) {}

    // If several assets have the same key or name, the alphabetically first address wins.
    void RebuildResourcesCatalog();

    bool HasAddress(const std::string& manifestKey) const { return _bundles.contains(manifestKey); }
    // The address of the bundle's manifest.
    std::optional<AddressLabelPair> TryGetAddress(const std::string& manifestKey) const;
    std::vector<BundleEntry> EntriesOf(const std::string& manifestKey) const;
    std::vector<std::string> EntryNamesOf(const std::string& manifestKey) const;
    std::vector<std::string> AtlasNamesOf(const std::string& manifestKey) const;
    // Atlas names are unique among all bundles.
    std::optional<std::string> TryGetAtlasAddress(const std::string& atlasName) const;

    // Whether the candidate can take the place of the default bundle.
    bool IsSkinOf(const std::string& candidateKey, const std::string& defaultKey) const;
    std::vector<std::string> SkinsOf(const std::string& defaultKey) const;
    std::vector<std::string> Keys() const;

private:
    struct RegisteredBundle {
        std::string ManifestAddress;
        std::vector<BundleEntry> Entries;
        std::vector<std::string> AtlasNames;
    };

    std::vector<BundleEntry> CollectEntries(const std::string& key) const;
    std::vector<std::string> CollectAtlasNames(const std::string& key);

    const ContentCatalogAddressesCollector& _collector;
    std::map<std::string, RegisteredBundle> _bundles;
    std::map<std::string, std::string> _atlasAddresses; // by atlas name
};

} // namespace Quorvel
