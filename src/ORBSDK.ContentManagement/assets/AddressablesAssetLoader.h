#pragma once

#include "Kiln/tasks/Task.h"
#include "ORBSDK.ContentManagement/assets/AssetHandle.h"

#include <string>
#include <typeindex>

namespace Quorvel {

class AssetCatalog;

// Brings assets of one type into memory, over the net where they aren't on the device. Who keeps them there
// is not its business.
class AddressablesAssetLoader {
public:
    AddressablesAssetLoader(std::type_index type, const AssetCatalog& catalog)
        : _type(type), _catalog(catalog) {}

    // A handle of its own for each call. Null when there is no such asset or it can't be made.
    Kiln::Task<AssetHandle> LoadAsync(std::string address) const;

private:
    std::type_index _type;
    const AssetCatalog& _catalog;
};

} // namespace Quorvel
