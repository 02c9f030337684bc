#pragma once

#include "ORBSDK.ContentManagement/assets/BaseAssetProvider.h"
#include "ORBSDK.ContentManagement/catalog/SettingsAsset.h"

namespace Quorvel {

// Loads settings, and finds them by their short name too: "Odds" for "Shop/Configs/Odds.yaml".
class ScriptableAssetProvider : public BaseAssetProvider<SettingsAsset> {
public:
    ScriptableAssetProvider(ContentCatalogService& catalogs, AssetCatalog& assets,
                            ResourcesRuntimeService& pools)
        : BaseAssetProvider(catalogs, assets, pools), _catalog(assets) {}

    // The settings, if they are loaded and of that type; otherwise null.
    template <class T> T* GetConfig(const std::string& address) const {
        return dynamic_cast<T*>(GetAsset(address));
    }
    template <class T> T* GetConfigByName(const std::string& name) const {
        return GetConfig<T>(GetAssetPath(name));
    }

    bool KnowsAssetByName(const std::string& assetName) const { return _registry.contains(assetName); }
    // The address behind a name, empty when it is unknown.
    std::string GetAssetPath(const std::string& assetName) const;

    // Whether assets give their name to their address while they are loaded, a later one instead of an
    // earlier.
    bool UpdateNamesCatalogAlongResources = true;
    // Registers the names of all assets with the label, loaded or not. Loads don't take these away. Locked,
    // they change nothing at all any more.
    void FindAddressesByLabelWithoutLoading(const std::string& label, bool lockCatalogUpdate);
    void DropNameToAddressRegistry();
    // Names have been collected.
    bool IsReady() const { return _isReady; }
    Kiln::Stream<bool> RegistryReady() const { return _registryReady; }

protected:
    void OnNewResourceAdded(const std::string& address, Kiln::Mortal& asset) override;
    void OnResourceReleased(const std::string& address) override;

private:
    const AssetCatalog& _catalog;
    std::map<std::string, std::string> _registry; // addresses by name
    bool _isReady = false;
    Kiln::Subject<bool> _registryReady;
};

} // namespace Quorvel
