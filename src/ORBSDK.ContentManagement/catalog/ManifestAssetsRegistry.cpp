/*
 * Builds an index of bundles from the addresses in the catalog, and answers lookups from it. Each
 * manifest address yields a bundle key, under which the bundle's object templates and atlases are
 * gathered. The lookups read only this index, so they show the catalog as it was at the last
 * rebuild. Whether one bundle is a skin of another is decided by comparing the names of their
 * entries.
 */
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"

#include "Kiln/canvas/SpriteAtlas.h"
#include "Kiln/objects/SceneObject.h"
#include "ORBSDK.ContentManagement/catalog/AddressablesLabels.h"
#include "ORBSDK.ContentManagement/catalog/BundleNaming.h"
#include "ORBSDK.ContentManagement/catalog/ContentCatalogAddressesCollector.h"
#include "ORBSDK.ContentManagement/catalog/SettingsAsset.h"
#include "Tillwick.Core/data/Sequences.h"

#include <algorithm>

namespace Quorvel {

void ManifestAssetsRegistry::RebuildResourcesCatalog() {
    // Both maps must be emptied together. An atlas name left from an earlier run would count as
    // taken, and would then be missing from its bundle's new list.
    _bundles.clear();
    _atlasAddresses.clear();
    const auto manifests =
        _collector.CollectResourcesByLabel(typeid(SettingsAsset), AddressablesLabels::Manifests);
    for (const auto& address : manifests) {
        const auto key = BundleNaming::BundleKeyOf(address);
        // An address that yields no key is skipped. For a repeated key the first manifest stays,
        // and the bundle's content isn't gathered again.
        if (key.empty() || HasAddress(key)) continue;
        _bundles[key] = {address, CollectEntries(key), CollectAtlasNames(key)};
    }
}

std::vector<BundleEntry> ManifestAssetsRegistry::CollectEntries(const std::string& key) const {
    std::vector<BundleEntry> entries;
    for (const auto& address :
         _collector.GatherBundleAddresses(typeid(Kiln::SceneObject), key, AddressablesLabels::Prefabs)) {
        const auto name = BundleNaming::EntryNameOf(address);
        // Names are unique only within one bundle. Two bundles may share entry names, which is
        // what the comparison of skins relies on.
        const bool isNew = std::ranges::find(entries, name, &BundleEntry::Name) == entries.end();
        if (!name.empty() && isNew) entries.push_back({name, address});
    }
    return entries;
}

std::vector<std::string> ManifestAssetsRegistry::CollectAtlasNames(const std::string& key) {
    std::vector<std::string> names;
    for (const auto& address :
         _collector.GatherBundleAddresses(typeid(Kiln::SpriteAtlas), key, AddressablesLabels::Atlases)) {
        const auto name = BundleNaming::EntryNameOf(address);
        // try_emplace keeps an existing address. If two bundles have an atlas "Icons", only the
        // bundle registered first lists it, and the name leads to that bundle's address.
        if (!name.empty() && _atlasAddresses.try_emplace(name, address).second) names.push_back(name);
    }
    return names;
}

std::optional<AddressLabelPair> ManifestAssetsRegistry::TryGetAddress(const std::string& manifestKey) const {
    // Needed because at() throws for an unknown key.
    if (!HasAddress(manifestKey)) return std::nullopt;
    return AddressLabelPair{_bundles.at(manifestKey).ManifestAddress, AddressablesLabels::Manifests};
}

std::vector<BundleEntry> ManifestAssetsRegistry::EntriesOf(const std::string& manifestKey) const {
    // An unknown key gives a default bundle, whose lists are empty.
    return RXExt::GetOrDefault(_bundles, manifestKey).Entries;
}

std::vector<std::string> ManifestAssetsRegistry::EntryNamesOf(const std::string& manifestKey) const {
    std::vector<std::string> names;
    for (const auto& entry : EntriesOf(manifestKey))
        names.push_back(entry.Name);
    return names;
}

std::vector<std::string> ManifestAssetsRegistry::AtlasNamesOf(const std::string& manifestKey) const {
    return RXExt::GetOrDefault(_bundles, manifestKey).AtlasNames;
}

std::optional<std::string> ManifestAssetsRegistry::TryGetAtlasAddress(const std::string& atlasName) const {
    const auto found = _atlasAddresses.find(atlasName);
    return found == _atlasAddresses.end() ? std::nullopt : std::optional(found->second);
}

bool ManifestAssetsRegistry::IsSkinOf(const std::string& candidateKey, const std::string& defaultKey) const {
    return BundleNaming::IsSkinOf(EntryNamesOf(candidateKey), EntryNamesOf(defaultKey));
}

std::vector<std::string> ManifestAssetsRegistry::SkinsOf(const std::string& defaultKey) const {
    // This is a copy, so erasing from it leaves the index as it is. The default key is tested like
    // the others.
    auto keys = Keys();
    std::erase_if(keys, [&](const std::string& key) { return !IsSkinOf(key, defaultKey); });
    return keys;
}

std::vector<std::string> ManifestAssetsRegistry::Keys() const {
    std::vector<std::string> keys;
    // The map is sorted, so the keys come in alphabetical order.
    for (const auto& [key, _] : _bundles)
        keys.push_back(key);
    return keys;
}

} // namespace Quorvel
