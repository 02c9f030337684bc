/*
 * Loads assets of one type into named pools. The pools keep the handles, while this class has weak
 * references to them, by address. Loads wait for the catalog, then go through LoadIntoPoolAsync,
 * which runs one load per address at a time. A count of releases for each pool tells a load
 * whether its pool was released meanwhile. Assets without a living handle are forgotten when
 * memory is released or after ReleaseFromPool.
 */
#include "ORBSDK.ContentManagement/assets/BaseAssetProvider.h"

#include "Kiln/base/Log.h"
#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"
#include "ORBSDK.Core/LogBuilder.h"

#include <algorithm>

namespace Quorvel {

using Provider = BaseAssetProvider<>;

Provider::BaseAssetProvider(std::type_index type, ContentCatalogService& catalogs, const AssetCatalog& assets,
                            ResourcesRuntimeService& pools)
    : _type(type), _catalogs(catalogs), _addressables(type, assets), _pools(pools) {
    // A count, not a flag, because several loads may overlap a release and each compares it with
    // the value it started from.
    _subscriptions.Add(pools.PoolReleased().Subscribe([this](const std::string& key) { ++_releases[key]; }));
    _subscriptions.Add(pools.MemoryReleased().Subscribe([this](bool) { ForgetReleased(); }));
}

void Provider::Dispose() { _subscriptions.End(); }

Kiln::Task<AssetLoadOutcome> Provider::LoadAsync(std::string address, std::optional<std::string> pool) {
    // Chosen before the wait, so that a change of the active pool meanwhile doesn't redirect the
    // load.
    const std::string poolKey = pool.value_or(_pools.ActivePoolKey());
    co_await _catalogs.AwaitContentCatalogAsync();
    if (!HasAddress(address)) co_return AssetLoadOutcome::NotExists;
    co_return co_await LoadIntoPoolAsync(address, poolKey);
}

Kiln::Task<> Provider::LoadAllAsync(std::vector<std::string> addresses, std::optional<std::string> pool) {
    if (addresses.empty()) co_return;
    const std::string poolKey = pool.value_or(_pools.ActivePoolKey());
    co_await _catalogs.AwaitContentCatalogAsync();
    std::vector<Kiln::Task<AssetLoadOutcome>> loads;
    {
        // Unknown addresses are gathered in one warning and skipped; the others still load.
        LogBuilder warning = LogBuilder::Warning();
        for (const auto& address : addresses) {
            if (HasAddress(address))
                loads.push_back(LoadIntoPoolAsync(address, poolKey));
            else
                warning.AppendLine("[Content] There is no asset " + address);
        }
    }
    // The outcomes are dropped, so the caller doesn't learn which loads have failed.
    co_await Kiln::AllOf(std::move(loads));
}

Kiln::Task<AssetLoadOutcome> Provider::LoadIntoPoolAsync(std::string address, std::string pool) {
    _pools.CreatePoolIfNotExists(pool); // otherwise, a release during the load would go unnoticed
    const int releases = _releases[pool];
    // A loop, because another waiter may have started the next load first. If two calls for pool B
    // wait for a load for pool A, one then loads for B, and the other finds that load and shares
    // its outcome.
    while (_inLoad.contains(address)) {
        const auto running = _inLoad.at(address);
        // A load that began before the pool's last release will fail. A call made after that
        // release must not share its outcome, but try again itself.
        const bool isForThisPool = running.pool == pool && running.releases == releases;
        const auto outcome = co_await running.completion.Task();
        if (isForThisPool) co_return outcome;
        if (_releases[pool] != releases) co_return AssetLoadOutcome::Failed;
    }
    if (IsInPool(address, pool)) co_return AssetLoadOutcome::Loaded;

    const InFlightLoad load{pool, releases, {}};
    _inLoad.emplace(address, load);
    const auto handle = co_await _addressables.LoadAsync(address);
    // If the pool was released during the load, say from count 2 to 3, the handle is dropped here
    // instead of filling a pool that was given up.
    const bool isAdded = handle && _releases[pool] == releases && TryAddToPool(address, handle, pool);
    const auto outcome = isAdded ? AssetLoadOutcome::Loaded : AssetLoadOutcome::Failed;
    // Removed before the waiters are told, so that they don't find this finished load again.
    _inLoad.erase(address);
    load.completion.Set(outcome);
    co_return outcome;
}

bool Provider::TryAddToPool(const std::string& address, const AssetHandle& handle, const std::string& pool) {
    // An address that is already known gets one more handle in its entry, and OnNewResourceAdded
    // isn't called again.
    const auto [loaded, isNew] = _assets.try_emplace(address, LoadedAsset{*handle->Asset, {}});
    loaded->second.handles.push_back(handle);
    bool isTaken = !isNew;
    if (isNew)
        Kiln::RunSafely("registering " + address, [&] {
            // An override refuses the asset by throwing. Then isTaken stays false, the new entry
            // is removed and the handle joins no pool.
            OnNewResourceAdded(address, *handle->Asset);
            isTaken = true;
        });
    if (isTaken)
        _pools.AssociateHandle(handle, pool);
    else
        _assets.erase(address);
    return isTaken;
}

Kiln::Task<> Provider::PreloadAsync(std::string assetAddress, std::optional<std::string> pool) {
    const std::string poolKey = pool.value_or(_pools.ActivePoolKey());
    _pools.CreatePoolIfNotExists(poolKey);
    const int releases = _releases[poolKey];
    co_await _catalogs.AwaitContentCatalogAsync();
    const auto handle = co_await _addressables.LoadAsync(assetAddress);
    // The handle goes into the pool but not into _assets: FindAsset doesn't see a preloaded asset,
    // and OnNewResourceAdded isn't called for it.
    if (handle && _releases[poolKey] == releases) _pools.AssociateHandle(handle, poolKey);
}

void Provider::ReleaseFromPool(const std::string& address, const std::string& poolKey) {
    const auto loaded = _assets.find(address);
    if (loaded == _assets.end()) return;
    // Gives up one handle of this pool; those in other pools keep the asset listed. The locked
    // handle must be gone before ForgetReleased runs, or it would still count as living.
    for (const auto& held : loaded->second.handles)
        if (const auto handle = held.lock(); handle && _pools.Forget(handle, poolKey)) break;
    ForgetReleased();
}

bool Provider::HasAddress(const std::string& address) const {
    return _catalogs.HasLocations(_type, {.Address = address});
}

Kiln::Destroyable* Provider::FindAsset(const std::string& address) const {
    const auto loaded = _assets.find(address);
    return loaded == _assets.end() ? nullptr : loaded->second.asset.Get();
}

// A handle in another pool doesn't count, because it may go when that pool is released.
bool Provider::IsInPool(const std::string& address, const std::string& poolKey) const {
    const auto loaded = _assets.find(address);
    return loaded != _assets.end() && std::ranges::any_of(loaded->second.handles, [&](const auto& held) {
               const auto handle = held.lock();
               return handle && _pools.Holds(handle, poolKey);
           });
}

void Provider::ForgetReleased() {
    std::vector<std::string> released;
    for (auto& [address, loaded] : _assets) {
        std::erase_if(loaded.handles, [](const auto& held) { return held.expired(); });
        if (loaded.handles.empty()) released.push_back(address);
    }
    // Erased in a second pass, because erasing inside the loop above would invalidate its
    // iterator. An error in OnResourceReleased doesn't keep the entry.
    for (const auto& address : released) {
        Kiln::RunSafely("releasing " + address, [&] { OnResourceReleased(address); });
        _assets.erase(address);
    }
}

} // namespace Quorvel
