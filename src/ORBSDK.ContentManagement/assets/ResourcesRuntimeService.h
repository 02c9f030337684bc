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
    // Always there, for what several bundles share.
    static constexpr const char* UniformContainerKey = "__u";
    // Only released by its name.
    static constexpr const char* ProtectedContainerKey = "__p";
    static constexpr const char* EarlyContentContainerKey = "__ec";

    // Where assets go for which no pool is named.
    const std::string& ActivePoolKey() const { return _activePool; }
    void SetActivePool(const std::string& key);
    // The same until the subscription ends.
    Kiln::Subscription TempSwapTo(const std::string& key);

    void CreatePoolIfNotExists(const std::string& key) { _pools.try_emplace(key); }
    // Not for the protected pool, which nobody should take for one of theirs.
    bool Exists(const std::string& poolKey) const;
    bool Holds(const AssetHandle& handle, const std::string& poolKey) const;

    void AssociateHandle(AssetHandle handle, const std::string& poolKey);
    // Takes the handle out of the pool; answers whether it was there.
    bool Forget(const AssetHandle& handle, const std::string& poolKey);

    void Release(const std::string& poolKey);
    // Every pool but the active one and those that are always there; nothing while the uniform pool is
    // active.
    void ReleaseUnused();
    // Every pool but the protected one.
    void ReleaseAll();
    // Hands everything over from one pool to another; both must exist.
    void MergeTo(const std::string& sourcePool, const std::string& targetPool);

    // The pool's key, when the pool is empty or gone.
    Kiln::Stream<std::string> PoolReleased() const { return _poolReleased; }
    // After that, once for all pools that were released together.
    Kiln::Stream<bool> MemoryReleased() const { return _memoryReleased; }

private:
    // Empties a pool; those that aren't always there go.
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
