/*
 * Keeps a registry from entry names to addresses, so that settings can be found by name. It is
 * filled for a whole label at once or asset by asset as they load, and _isReady decides which of
 * two assets with the same name wins.
 */
#include "ORBSDK.ContentManagement/assets/ScriptableAssetProvider.h"

#include "ORBSDK.ContentManagement/catalog/BundleNaming.h"
#include "Tillwick.Core/data/Sequences.h"

namespace Quorvel {

std::string ScriptableAssetProvider::GetAssetPath(const std::string& assetName) const {
    return RXExt::GetOrDefault(_registry, assetName);
}

void ScriptableAssetProvider::FindAddressesByLabelWithoutLoading(const std::string& label,
                                                                 bool lockCatalogUpdate) {
    UpdateNamesCatalogAlongResources = !lockCatalogUpdate;
    for (const auto& address : _catalog.CollectResourcesByLabel(typeid(SettingsAsset), label))
        _registry.try_emplace(BundleNaming::EntryNameOf(address), address);
    _isReady = true;
    _registryReady.Publish(true);
}

// UpdateNamesCatalogAlongResources keeps its value, so after a locked registration later loads
// still add no names.
void ScriptableAssetProvider::DropNameToAddressRegistry() {
    _isReady = false;
    _registry.clear();
}

void ScriptableAssetProvider::OnNewResourceAdded(const std::string& address, Kiln::Mortal&) {
    if (!UpdateNamesCatalogAlongResources) return;
    const auto [entry, isNew] = _registry.try_emplace(BundleNaming::EntryNameOf(address), address);
    // If A and then B load under one name before _isReady, the name refers to B. Releasing A then
    // leaves the entry alone, since its address isn't A.
    if (!isNew && !_isReady) entry->second = address;
}

void ScriptableAssetProvider::OnResourceReleased(const std::string& address) {
    const auto name = BundleNaming::EntryNameOf(address);
    // Another asset may have the name by now.
    if (UpdateNamesCatalogAlongResources && GetAssetPath(name) == address) _registry.erase(name);
}

} // namespace Quorvel
