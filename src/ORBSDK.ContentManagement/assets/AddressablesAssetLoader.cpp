/*
 * Turns an address into an asset in memory: looks it up in the catalog, downloads it first if its
 * location has a Fetch, then makes it. An unknown address or a failed download gives a null
 * handle, not an error.
 */
#include "ORBSDK.ContentManagement/assets/AddressablesAssetLoader.h"

#include "Kiln/base/Log.h"
#include "ORBSDK.ContentManagement/catalog/InternalResourcesCatalogManager.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel {

Kiln::Task<AssetHandle> AddressablesAssetLoader::LoadAsync(std::string address) const {
    using namespace InternalResourcesCatalogManager;
    co_await Kiln::Frames(1);
    const auto* location = CollectResourceLocation(_catalog, _type, {.Address = address});
    if (!location) co_return nullptr;
    if (location->Fetch) {
        const auto fetch = location->Fetch(address);
        co_await fetch.Completion();
        if (fetch.HasFailed()) {
            Debug::LogWarning("[Content] " + address +
                              " couldn't be downloaded: " + Kiln::ErrorMessage(fetch.Error()));
            co_return nullptr;
        }
    }
    // Stays null if Make returns nothing or throws, since RunSafely keeps the error from the
    // caller.
    AssetHandle handle;
    Kiln::RunSafely("loading " + address, [&] {
        if (auto asset = location->Make()) handle = std::make_shared<const AssetHold>(std::move(asset));
    });
    co_return handle;
}

} // namespace Quorvel
