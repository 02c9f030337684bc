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
    NotExists, // no catalog has it
    Failed,    // also when its pool was released meanwhile
};

// Loads assets of one type by their address into pools, and has them ready for others until the last pool
// that holds them is released.
template <class T = void> class BaseAssetProvider;

// What all providers have in common, written BaseAssetProvider<>.
template <> class BaseAssetProvider<void> : public Kiln::IDisposable {
public:
    void Dispose() override;

    // Without a pool it is the one that is active now. Several who load the same share the work.
    Kiln::Task<AssetLoadOutcome> LoadAsync(std::string address,
                                           std::optional<std::string> pool = std::nullopt);
    // Several at once. Unknown ones are logged.
    Kiln::Task<> LoadAllAsync(std::vector<std::string> addresses,
                              std::optional<std::string> pool = std::nullopt);
    // Keeps an asset in memory for later, without making it ready for others.
    Kiln::Task<> PreloadAsync(std::string assetAddress, std::optional<std::string> pool = std::nullopt);
    void ReleaseFromPool(const std::string& address, const std::string& poolKey);

    bool HasAddress(const std::string& address) const;
    bool HasLoadedAsset(const std::string& address) const { return _assets.contains(address); }
    bool IsInPool(const std::string& address, const std::string& poolKey) const;
    bool IsAssetLoading(const std::string& address) const { return _inLoad.contains(address); }

protected:
    BaseAssetProvider(std::type_index type, ContentCatalogService& catalogs, const AssetCatalog& assets,
                      ResourcesRuntimeService& pools);

    Kiln::Mortal* FindAsset(const std::string& address) const;

    // An asset is ready for others now; an error refuses it. Then, when it is no longer.
    virtual void OnNewResourceAdded(const std::string& /*address*/, Kiln::Mortal& /*asset*/) {}
    virtual void OnResourceReleased(const std::string& /*address*/) {}

private:
    struct LoadedAsset {
        Kiln::Ref<Kiln::Mortal> asset;
        std::vector<std::weak_ptr<const AssetHold>> handles; // one for each pool that holds it
    };
    struct InFlightLoad {
        std::string pool;
        int releases; // of the pool, when it began: after the next one it has nowhere to go
        Kiln::TaskSource<AssetLoadOutcome> completion;
    };

    Kiln::Task<AssetLoadOutcome> LoadIntoPoolAsync(std::string address, std::string pool);
    // Makes it ready for others; answers whether it was taken in.
    bool Keep(const std::string& address, const AssetHandle& handle, const std::string& pool);
    void ForgetReleased();

    std::type_index _type;
    ContentCatalogService& _catalogs;
    AddressablesAssetLoader _addressables;
    ResourcesRuntimeService& _pools;
    std::map<std::string, LoadedAsset> _assets;
    std::map<std::string, InFlightLoad> _inLoad;
    std::map<std::string, int> _releases; // how often each pool was released
    Kiln::Subscriptions _subscriptions;
};

template <class T> class BaseAssetProvider : public BaseAssetProvider<> {
public:
    BaseAssetProvider(ContentCatalogService& catalogs, const AssetCatalog& assets,
                      ResourcesRuntimeService& pools)
        : BaseAssetProvider<>(typeid(T), catalogs, assets, pools) {}

    // Null when it isn't loaded.
    T* GetAsset(const std::string& address) const { return static_cast<T*>(FindAsset(address)); }
};

} // namespace Quorvel
