/*
 * Groups asset handles by pool key and lets them go a pool at a time. Handles come in through
 * AssociateHandle and leave singly through Forget, together through a release, or into another
 * pool through MergeTo. Releases and merges both empty a pool with TakeAllOf and then publish its
 * key, so subscribers see the pool already without its handles.
 */
#include "ORBSDK.ContentManagement/assets/ResourcesRuntimeService.h"

#include <algorithm>
#include <utility>

namespace Quorvel {

void ResourcesRuntimeService::SetActivePool(const std::string& key) {
    CreatePoolIfNotExists(key);
    _activePool = key;
}

// The subscription restores the key that was active at the time of the call, so nested swaps must
// end in reverse order. With A active, swapping to B and then C and ending the B swap first gives
// A, and ending the C swap then leaves B active.
Kiln::Subscription ResourcesRuntimeService::TempSwapTo(const std::string& key) {
    const std::string previous = _activePool;
    SetActivePool(key);
    return Kiln::Subscription([this, previous] { SetActivePool(previous); });
}

bool ResourcesRuntimeService::Exists(const std::string& poolKey) const {
    return poolKey != ProtectedContainerKey && _pools.contains(poolKey);
}

bool ResourcesRuntimeService::Holds(const AssetHandle& handle, const std::string& poolKey) const {
    const auto pool = _pools.find(poolKey);
    return pool != _pools.end() && std::ranges::find(pool->second, handle) != pool->second.end();
}

// Creates a missing pool, and doesn't look for duplicates. A handle added twice needs two calls of
// Forget, which removes one at a time.
void ResourcesRuntimeService::AssociateHandle(AssetHandle handle, const std::string& poolKey) {
    _pools[poolKey].push_back(std::move(handle));
}

bool ResourcesRuntimeService::Forget(const AssetHandle& handle, const std::string& poolKey) {
    if (!Holds(handle, poolKey)) return false;
    auto& pool = _pools.at(poolKey);
    pool.erase(std::ranges::find(pool, handle));
    return true;
}

void ResourcesRuntimeService::Release(const std::string& poolKey) {
    if (_pools.contains(poolKey)) ReleaseAllOf({poolKey});
}

void ResourcesRuntimeService::ReleaseUnused() {
    if (_activePool != UniformContainerKey)
        ReleaseAllBut({_activePool, UniformContainerKey, ProtectedContainerKey});
}

void ResourcesRuntimeService::ReleaseAll() { ReleaseAllBut({ProtectedContainerKey}); }

void ResourcesRuntimeService::MergeTo(const std::string& sourcePool, const std::string& targetPool) {
    if (sourcePool == targetPool || !Exists(sourcePool) || !Exists(targetPool)) return;
    std::ranges::move(TakeAllOf(sourcePool), std::back_inserter(_pools.at(targetPool)));
    // A merge publishes the source key like a release, but sends no MemoryReleased, as the target
    // still holds the handles.
    _poolReleased.Publish(sourcePool);
}

std::vector<AssetHandle> ResourcesRuntimeService::TakeAllOf(const std::string& poolKey) {
    auto handles = std::exchange(_pools[poolKey], {});
    if (poolKey != UniformContainerKey && poolKey != ProtectedContainerKey) _pools.erase(poolKey);
    return handles;
}

void ResourcesRuntimeService::ReleaseAllBut(const std::set<std::string>& kept) {
    // The keys are copied first because releasing erases entries from _pools, which would break a
    // loop over it.
    std::vector<std::string> keys;
    for (const auto& [key, _] : _pools)
        if (!kept.contains(key)) keys.push_back(key);
    ReleaseAllOf(keys);
}

void ResourcesRuntimeService::ReleaseAllOf(const std::vector<std::string>& poolKeys) {
    for (const auto& key : poolKeys) {
        TakeAllOf(key).clear();
        _poolReleased.Publish(key);
    }
    _memoryReleased.Publish(true);
}

} // namespace Quorvel
