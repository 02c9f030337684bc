#pragma once

#include "Kiln/tasks/Task.h"
#include "ORBSDK.ContentManagement/assets/AssetHandle.h"

#include <string>
#include <typeindex>

namespace Quorvel {

class AssetCatalog;

// Loads assets of one type into memory, and downloads missing ones. An asset stays as long as a caller keeps
// its handle.
class AddressablesAssetLoader {
public:
    AddressablesAssetLoader(std::type_index type, const AssetCatalog& catalog)
        : _type(type), _catalog(catalog) {}

    // Returns a new handle for each call, or null if the asset doesn't exist or can't be loaded.
    Kiln::Task<AssetHandle> LoadAsync(std::string address) const;

private:
    std::type_index _type;
    const AssetCatalog& _catalog;
};

} // namespace Quorvel
