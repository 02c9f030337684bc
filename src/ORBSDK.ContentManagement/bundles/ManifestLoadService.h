#pragma once

#include "ORBSDK.ContentManagement/bundles/BundleAssetsLoader.h"
#include "ORBSDK.ContentManagement/bundles/IManifestLoadService.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadResult.h"

#include <map>

namespace Quorvel {

class BundlePrioritySettings;
class IContentLoadFaults;

// Loads and unloads bundles. The newest request for a bundle wins.
class ManifestLoadService : public IManifestLoadService, public Kiln::IDisposable {
public:
    ManifestLoadService(ContentCatalogService& catalog, const ManifestAssetsRegistry& registry,
                        ResourcesRuntimeService& resources, const BundlePrioritySettings& settings,
                        const IContentLoadFaults& faults, ScriptableAssetProvider& manifestAssets,
                        GameObjectAssetProvider& entryAssets);
    void Dispose() override { _poolReleased.End(); }

    // Simultaneous requests for the same bundle share one load.
    Kiln::Task<ManifestLoadResult> LoadAsync(std::string manifestKey);
    // Also cancels earlier requests to load the bundle. Bundles that are always loaded stay.
    Kiln::Task<> UnloadAsync(std::string manifestKey);
    // Fails if any of these bundles can't be loaded.
    Kiln::Task<> LoadAllAlwaysAsync() override;

    // Null while it isn't loaded.
    std::shared_ptr<const LoadedBundle> TryGetLoaded(const std::string& manifestKey) const;

    // Send the keys of bundles that have been loaded or unloaded.
    Kiln::Stream<std::string> Loaded() const { return _whenLoaded; }
    Kiln::Stream<std::string> Unloaded() const { return _whenUnloaded; }

private:
    Kiln::Task<ManifestLoadResult> LoadNowAsync(std::string manifestKey, int intent);
    bool IsSupersededSince(const std::string& manifestKey, int intent) const;
    void OnPoolReleased(const std::string& poolKey);

    ContentCatalogService& _catalog;
    const ManifestAssetsRegistry& _registry;
    ResourcesRuntimeService& _resources;
    const BundlePrioritySettings& _settings;
    const IContentLoadFaults& _faults;
    BundleAssetsLoader _assets;
    std::map<std::string, std::shared_ptr<const LoadedBundle>> _loaded;
    std::map<std::string, Kiln::Task<ManifestLoadResult>> _inFlight;
    // Requests are numbered, so that a load can tell whether a later request has unloaded the bundle.
    int _intentSequence = 0;
    std::map<std::string, int> _lastUnloadIntent;
    Kiln::Subject<std::string> _whenLoaded;
    Kiln::Subject<std::string> _whenUnloaded;
    Kiln::Subscription _poolReleased;
};

} // namespace Quorvel
