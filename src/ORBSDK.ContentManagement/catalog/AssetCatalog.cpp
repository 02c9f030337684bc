#include "ORBSDK.ContentManagement/catalog/AssetCatalog.h"

namespace Quorvel {

void AssetCatalog::Add(ResourceLocation location) {
    // Shares an asset that is still in use.
    location.Make = [make = std::move(location.Make), made = std::weak_ptr<Kiln::Destroyable>()]() mutable {
        auto asset = made.lock();
        if (!asset) made = asset = make();
        return asset;
    };
    _locations.push_back(std::move(location));
}

} // namespace Quorvel
