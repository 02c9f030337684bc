/*
 * Moves a whole bundle in or out of a pool: its manifest through one provider and its entries
 * through another, with the addresses taken from the registry. LoadAsync reports no outcome, so
 * callers ask Find afterwards whether everything arrived. The manifest key must be registered,
 * because its address is used without a check.
 */
#include "ORBSDK.ContentManagement/bundles/BundleAssetsLoader.h"

#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"

namespace Quorvel {

Kiln::Task<> BundleAssetsLoader::LoadAsync(std::string manifestKey, std::string poolKey) {
    std::vector<Kiln::Task<AssetLoadOutcome>> loads;
    loads.push_back(_manifestAssets.LoadAsync(_registry.TryGetAddress(manifestKey)->Address, poolKey));
    for (const auto& entry : _registry.EntriesOf(manifestKey))
        loads.push_back(_entryAssets.LoadAsync(entry.Address, poolKey));
    // The outcomes of the single loads are dropped here. A failed one shows up in Find, which
    // misses the asset.
    co_await Kiln::AllOf(std::move(loads));
}

std::shared_ptr<const LoadedBundle> BundleAssetsLoader::Find(const std::string& manifestKey,
                                                             const std::string& poolKey) const {
    const std::string manifest = _registry.TryGetAddress(manifestKey)->Address;
    if (!_manifestAssets.IsInPool(manifest, poolKey) ||
        !_manifestAssets.GetConfig<DistributionContentManifest>(manifest))
        return nullptr;
    LoadedBundle::Entries entries;
    for (const auto& [name, address] : _registry.EntriesOf(manifestKey)) {
        auto* object = _entryAssets.GetAsset(address);
        // GetAsset finds an asset that any pool holds, so the pool is checked too. Otherwise a
        // bundle could depend on assets that go away with another pool.
        if (!object || !_entryAssets.IsInPool(address, poolKey)) return nullptr;
        entries[name] = object;
    }
    return std::make_shared<const LoadedBundle>(manifestKey, std::move(entries));
}

// A bundle's own pool goes as a whole, with anything else that was put into it.
void BundleAssetsLoader::Release(const std::string& manifestKey, const std::string& poolKey) {
    if (poolKey != ResourcesRuntimeService::UniformContainerKey) return _resources.Release(poolKey);
    // Other bundles share this pool, so it stays.
    _manifestAssets.ReleaseFromPool(_registry.TryGetAddress(manifestKey)->Address, poolKey);
    for (const auto& entry : _registry.EntriesOf(manifestKey))
        _entryAssets.ReleaseFromPool(entry.Address, poolKey);
}

} // namespace Quorvel
