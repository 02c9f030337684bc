#pragma once

#include "ORBSDK.ContentManagement/assets/AssetProviders.h"
#include "ORBSDK.ContentManagement/assets/ScriptableAssetProvider.h"
#include "ORBSDK.ContentManagement/bundles/LoadedBundle.h"

#include <memory>
#include <string>

namespace Quorvel {

class ManifestAssetsRegistry;

// Loads the manifest and the object templates of registered bundles into pools.
class BundleAssetsLoader {
public:
    BundleAssetsLoader(const ManifestAssetsRegistry& registry, ResourcesRuntimeService& resources,
                       ScriptableAssetProvider& manifestAssets, GameObjectAssetProvider& entryAssets)
        : _registry(registry), _resources(resources), _manifestAssets(manifestAssets),
          _entryAssets(entryAssets) {}

    Kiln::Task<> LoadAsync(std::string manifestKey, std::string poolKey);
    // Returns the bundle if the pool has its manifest and all templates, otherwise null.
    std::shared_ptr<const LoadedBundle> Find(const std::string& manifestKey,
                                             const std::string& poolKey) const;
    void Release(const std::string& manifestKey, const std::string& poolKey);

private:
    const ManifestAssetsRegistry& _registry;
    ResourcesRuntimeService& _resources;
    ScriptableAssetProvider& _manifestAssets;
    GameObjectAssetProvider& _entryAssets;
};

} // namespace Quorvel
