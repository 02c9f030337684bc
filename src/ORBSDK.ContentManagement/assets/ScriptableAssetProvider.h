#pragma once

#include "ORBSDK.ContentManagement/assets/BaseUniqueAssetProvider.h"
#include "ORBSDK.ContentManagement/catalog/SettingsAsset.h"

namespace Quorvel {

// Loads settings. Returns null for those that aren't loaded or have another type.
class ScriptableAssetProvider : public BaseUniqueAssetProvider<SettingsAsset> {
public:
    using BaseUniqueAssetProvider::BaseUniqueAssetProvider;

    template <class T> T* GetConfig(const std::string& address) const {
        return dynamic_cast<T*>(GetAsset(address));
    }
    template <class T> T* GetConfigByName(const std::string& name) const {
        return dynamic_cast<T*>(GetAssetByName(name));
    }
};

} // namespace Quorvel
