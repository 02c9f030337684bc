#pragma once

#include "ORBSDK.ContentManagement/catalog/AddressLabelPair.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel {

class AssetCatalog;

// An object template of a bundle.
struct BundleEntry {
    std::string Name;
    std::string Address;
};

// The bundles of the catalog by their key, and what belongs to each. It knows nothing before the catalog has
// been read, and nothing of unknown or empty keys.
class ManifestAssetsRegistry {
public:
    explicit ManifestAssetsRegistry(const AssetCatalog& catalog) : _catalog(catalog) {}

    // Where several assets claim one key or name, the first address in order has it.
    void RebuildResourcesCatalog();

    bool HasAddress(const std::string& manifestKey) const { return _bundles.contains(manifestKey); }
    // Its manifest.
    std::optional<AddressLabelPair> TryGetAddress(const std::string& manifestKey) const;
    std::vector<BundleEntry> EntriesOf(const std::string& manifestKey) const;
    std::vector<std::string> EntryNamesOf(const std::string& manifestKey) const;
    std::vector<std::string> AtlasNamesOf(const std::string& manifestKey) const;
    // Atlas names are unique among all bundles.
    std::optional<std::string> TryGetAtlasAddress(const std::string& atlasName) const;

    // A skin has every entry of the default bundle, and so can take its place. A bundle without entries has
    // none.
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

    const AssetCatalog& _catalog;
    std::map<std::string, RegisteredBundle> _bundles;
    std::map<std::string, std::string> _atlasAddresses; // by atlas name
};

} // namespace Quorvel
