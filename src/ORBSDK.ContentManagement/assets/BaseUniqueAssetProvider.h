#pragma once

#include "ORBSDK.ContentManagement/assets/BaseAssetProvider.h"
#include "ORBSDK.ContentManagement/catalog/BundleNaming.h"
#include "ORBSDK.ContentManagement/catalog/ContentCatalogAddressesCollector.h"

namespace Quorvel {

// Also finds assets by their file name: "Odds" for "Shop/Configs/Odds.yaml". Each name refers to one asset.
template <class T> class BaseUniqueAssetProvider : public BaseAssetProvider<T> {
public:
    BaseUniqueAssetProvider(ContentCatalogService& catalogs, const AssetCatalog& assets,
                            ResourcesRuntimeService& pools, const ContentCatalogAddressesCollector& addresses)
        : BaseAssetProvider<T>(catalogs, assets, pools), _addresses(addresses) {}

    // Null when the name is unknown or its asset isn't loaded.
    T* GetAssetByName(const std::string& assetName) const { return this->GetAsset(GetAssetPath(assetName)); }
    // The asset's address, or an empty text if the name is unknown.
    std::string GetAssetPath(const std::string& assetName) const {
        const auto found = _registry.find(assetName);
        return found == _registry.end() ? "" : found->second;
    }
    bool KnowsAssetByName(const std::string& assetName) const { return _registry.contains(assetName); }

    // Whether loading an asset registers its name, and releasing it removes the name. If several assets have
    // the same name, the latest one gets it until IsReady, and the first one afterwards.
    bool UpdateNamesCatalogAlongResources = true;
    // Registers the names of all assets with this label, loaded or not. Later loads don't replace them. If
    // locked, loads and releases change no names.
    void FindAddressesByLabelWithoutLoading(const std::string& label, bool lockCatalogUpdate) {
        UpdateNamesCatalogAlongResources = !lockCatalogUpdate;
        for (const auto& address : _addresses.CollectResourcesByLabel(typeid(T), label))
            _registry.try_emplace(BundleNaming::FileNameWithoutExtension(address), address);
        _isReady = true;
        _registryReady.Publish(true);
    }
    void DropNameToAddressRegistry() {
        _isReady = false;
        _registry.clear();
    }
    // Whether names were registered by label.
    bool IsReady() const { return _isReady; }
    Kiln::Stream<bool> RegistryReady() const { return _registryReady; }

protected:
    void OnNewResourceAdded(const std::string& address, Kiln::Destroyable&) override {
        if (!UpdateNamesCatalogAlongResources) return;
        const auto [entry, isNew] =
            _registry.try_emplace(BundleNaming::FileNameWithoutExtension(address), address);
        if (!isNew && !_isReady) entry->second = address;
    }
    void OnResourceReleased(const std::string& address) override {
        const auto name = BundleNaming::FileNameWithoutExtension(address);
        // Another asset may have the name by now.
        if (UpdateNamesCatalogAlongResources && GetAssetPath(name) == address) _registry.erase(name);
    }

private:
    const ContentCatalogAddressesCollector& _addresses;
    std::map<std::string, std::string> _registry; // addresses by name
    bool _isReady = false;
    Kiln::Subject<bool> _registryReady;
};

} // namespace Quorvel
