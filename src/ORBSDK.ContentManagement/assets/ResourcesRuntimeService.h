#pragma once

#include "Kiln/streams/Property.h"
#include "ORBSDK.ContentManagement/assets/AssetHandle.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace Quorvel {

// Keeps loaded assets in named pools, which are released as a whole. An asset stays in memory as long as any
// pool has a handle of it.
class ResourcesRuntimeService {
public:
    // The pool that several bundles share. It always exists.
    static constexpr const char* UniformContainerKey = "__u";
    // This pool is only released by its own key, never together with other pools.
    static constexpr const char* ProtectedContainerKey = "__p";
    static constexpr const char* EarlyContentContainerKey = "__ec";

    // The pool for assets that are loaded without naming a pool.
    const std::string& ActivePoolKey() const { return _activePool; }
    void SetActivePool(const std::string& key);
    // Sets the active pool until the subscription ends.
    Kiln::Subscription TempSwapTo(const std::string& key);

    void CreatePoolIfNotExists(const std::string& key) { _pools.try_emplace(key); }
    // Always false for the protected pool, so that it can't be merged.
    bool Exists(const std::string& poolKey) const;
    bool Holds(const AssetHandle& handle, const std::string& poolKey) const;

    void AssociateHandle(AssetHandle handle, const std::string& poolKey);
    // Removes the handle from the pool. Returns whether it was there.
    bool Forget(const AssetHandle& handle, const std::string& poolKey);

    void Release(const std::string& poolKey);
    // Releases all pools except the active, uniform and protected ones. Does nothing while the uniform pool
    // is active.
    void ReleaseUnused();
    // Releases all pools except the protected one.
    void ReleaseAll();
    // Moves all handles from one pool to another. Both must exist.
    void MergeTo(const std::string& sourcePool, const std::string& targetPool);

    // Sends the keys of pools that were released or merged into others.
    Kiln::Stream<std::string> PoolReleased() const { return _poolReleased; }
    // Sent after a release, once for all pools that it has released.
    Kiln::Stream<bool> MemoryReleased() const { return _memoryReleased; }

private:
    // Takes out all handles, and removes the pool unless it always exists.
    std::vector<AssetHandle> TakeAllOf(const std::string& poolKey);
    void ReleaseAllOf(const std::vector<std::string>& poolKeys);
    void ReleaseAllBut(const std::set<std::string>& kept);

    std::string _activePool = "none";
    std::map<std::string, std::vector<AssetHandle>> _pools{
        {UniformContainerKey, {}}, {ProtectedContainerKey, {}}, {_activePool, {}}};
    Kiln::Subject<std::string> _poolReleased;
    Kiln::Subject<bool> _memoryReleased;
};

} // namespace Quorvel
