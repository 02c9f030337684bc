#pragma once

#include "ORBSDK.ContentManagement/assets/BaseUniqueAssetProvider.h"
#include "ORBSDK.ContentManagement/catalog/SettingsAsset.h"

namespace Quorvel {

// Loads settings. Those that aren't loaded or have another type read as null.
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
