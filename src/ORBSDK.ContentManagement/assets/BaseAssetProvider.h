#pragma once

#include "Kiln/container/Lifecycle.h"
#include "ORBSDK.ContentManagement/assets/AddressablesAssetLoader.h"
#include "ORBSDK.ContentManagement/assets/ResourcesRuntimeService.h"

#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel {

class ContentCatalogService;

enum class AssetLoadOutcome {
    Loaded,
    NotExists, // the address is in no catalog
    Failed,    // also if its pool was released during the load
};

// Loads assets of one type into pools, by their address. GetAsset returns them as long as any pool holds
// them.
template <class T = void> class BaseAssetProvider;

// The common base of all providers, written BaseAssetProvider<>.
template <> class BaseAssetProvider<void> : public Kiln::IDisposable {
public:
    void Dispose() override;

    // Uses the active pool if none is named. Simultaneous calls for one asset and pool share the load.
    Kiln::Task<AssetLoadOutcome> LoadAsync(std::string address,
                                           std::optional<std::string> pool = std::nullopt);
    // Loads several assets. Unknown addresses are logged.
    Kiln::Task<> LoadAllAsync(std::vector<std::string> addresses,
                              std::optional<std::string> pool = std::nullopt);
    // Loads an asset ahead of its use, so that a later LoadAsync is quick. Until then, GetAsset doesn't find
    // it.
    Kiln::Task<> PreloadAsync(std::string assetAddress, std::optional<std::string> pool = std::nullopt);
    void ReleaseFromPool(const std::string& address, const std::string& poolKey);

    bool HasAddress(const std::string& address) const;
    bool HasLoadedAsset(const std::string& address) const { return _assets.contains(address); }
    bool IsInPool(const std::string& address, const std::string& poolKey) const;
    bool IsAssetLoading(const std::string& address) const { return _inLoad.contains(address); }

protected:
    BaseAssetProvider(std::type_index type, ContentCatalogService& catalogs, const AssetCatalog& assets,
                      ResourcesRuntimeService& pools);

    Kiln::Destroyable* FindAsset(const std::string& address) const;

    // Called when an asset has been loaded, and when no pool holds it any more. If OnNewResourceAdded raises
    // an error, the asset is rejected.
    virtual void OnNewResourceAdded(const std::string& /*address*/, Kiln::Destroyable& /*asset*/) {}
    virtual void OnResourceReleased(const std::string& /*address*/) {}

private:
    struct LoadedAsset {
        Kiln::Ref<Kiln::Destroyable> asset;
        std::vector<std::weak_ptr<const AssetHold>> handles; // one for each pool that holds the asset
    };
    struct InFlightLoad {
        std::string pool;
        int releases; // the pool's _releases when the load began; if it has increased, the load fails
        Kiln::TaskSource<AssetLoadOutcome> completion;
    };

    Kiln::Task<AssetLoadOutcome> LoadIntoPoolAsync(std::string address, std::string pool);
    // Adds the asset to the pool. Returns false if OnNewResourceAdded rejects it.
    bool TryAddToPool(const std::string& address, const AssetHandle& handle, const std::string& pool);
    void ForgetReleased();

    std::type_index _type;
    ContentCatalogService& _catalogs;
    AddressablesAssetLoader _addressables;
    ResourcesRuntimeService& _pools;
    std::map<std::string, LoadedAsset> _assets;
    std::map<std::string, InFlightLoad> _inLoad;
    std::map<std::string, int> _releases; // how often each pool was released or merged into another
    Kiln::Subscriptions _subscriptions;
};

template <class T> class BaseAssetProvider : public BaseAssetProvider<> {
public:
    BaseAssetProvider(ContentCatalogService& catalogs, const AssetCatalog& assets,
                      ResourcesRuntimeService& pools)
        : BaseAssetProvider<>(typeid(T), catalogs, assets, pools) {}

    // Null when the asset isn't loaded.
    T* GetAsset(const std::string& address) const { return static_cast<T*>(FindAsset(address)); }
};

} // namespace Quorvel
