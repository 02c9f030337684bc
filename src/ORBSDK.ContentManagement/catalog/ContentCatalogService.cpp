/*
 * Fills the catalog from the content source once, then tells what is on the device and how much is
 * still to be downloaded. InitializeOnceAsync sets _catalogReady at its end, and the check by type
 * and pair waits for that. Bundle keys become pairs through the registry, pairs become addresses
 * through the catalog, and the source gives the sizes. An asset with 0 bytes left counts as
 * downloaded.
 */
#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"

#include "ORBSDK.ContentManagement/catalog/IContentSource.h"
#include "ORBSDK.ContentManagement/catalog/InternalResourcesCatalogManager.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "ORBSDK.ContentManagement/catalog/SettingsAsset.h"

#include <algorithm>

namespace Quorvel {

using namespace InternalResourcesCatalogManager;

Kiln::Task<> ContentCatalogService::InitializeAsync() {
    // Later calls get the same task, so a failure is kept too and reading isn't tried again.
    if (!_initialization) _initialization = InitializeOnceAsync();
    return *_initialization;
}

Kiln::Task<> ContentCatalogService::InitializeOnceAsync() {
    const auto reading = _source.ReadCatalogAsync(_catalog);
    co_await reading.Completion();
    if (reading.HasFailed())
        throw Kiln::InvalidOperationError("[Content] Addressables initialisation ended with status Failed.",
                                          reading.Error());
    // Comes before the signal, so that whoever waits for the catalog finds the registry rebuilt.
    _registry.RebuildResourcesCatalog();
    _catalogReady.Set();
}

bool ContentCatalogService::HasLocations(std::type_index type, const AddressLabelPair& pair) const {
    return CollectResourceLocationWithFallback(_catalog, type, pair);
}

Kiln::Task<bool> ContentCatalogService::IsBundleDownloaded(std::string manifest) {
    const auto pair = _registry.TryGetAddress(manifest);
    if (!pair || !co_await IsAssetDownloaded(typeid(SettingsAsset), *pair)) co_return false;
    // The insertion succeeds only for a new key, so repeated checks don't publish it again.
    if (_checkedManifests.insert(manifest).second) _checkedAsDownloaded.Publish(manifest);
    co_return true;
}

Kiln::Task<bool> ContentCatalogService::IsAssetDownloaded(std::type_index type, AddressLabelPair pair) {
    co_await AwaitContentCatalogAsync();
    const auto* location = CollectResourceLocationWithFallback(_catalog, type, pair);
    if (!location) co_return false;
    // Simultaneous checks of the same asset share one request to the source.
    const std::string address = location->Address;
    const bool isFirst = !_sizeChecks.contains(address);
    if (isFirst) _sizeChecks.emplace(address, _source.GetDownloadSizeAsync({address}));
    // A copy, because the first caller erases the entry while others may still be using the task.
    const auto size = _sizeChecks.at(address);
    co_await size.Completion();
    // Only the caller that added the entry removes it, also after a failure, because Get comes
    // later. The next check then asks the source afresh, as the asset may have been downloaded
    // meanwhile.
    if (isFirst) _sizeChecks.erase(address);
    co_return size.Get() == 0;
}

Kiln::Task<bool> ContentCatalogService::IsAssetDownloaded(std::string address) {
    const auto& all = _catalog.Locations();
    if (std::ranges::find(all, address, &ResourceLocation::Address) == all.end()) co_return false;
    const auto size = _source.GetDownloadSizeAsync({address});
    co_return co_await size == 0;
}

Kiln::Task<std::uint64_t>
ContentCatalogService::GetDownloadSizeForManifests(std::vector<std::string> manifests) {
    std::vector<AddressLabelPair> pairs;
    for (const auto& manifest : manifests)
        if (const auto pair = _registry.TryGetAddress(manifest)) pairs.push_back(*pair);
    return GetDownloadSize(typeid(SettingsAsset), std::move(pairs));
}

Kiln::Task<std::uint64_t> ContentCatalogService::GetDownloadSize(std::type_index type,
                                                                 std::vector<AddressLabelPair> pairs) {
    std::vector<std::string> addresses;
    // Unlike IsAssetDownloaded, this uses the lookup without fallback. Pairs that aren't found add
    // nothing to the size.
    for (const auto& pair : pairs)
        if (const auto* location = CollectResourceLocation(_catalog, type, pair))
            addresses.push_back(location->Address);
    return _source.GetDownloadSizeAsync(std::move(addresses));
}

void ContentCatalogService::ReleaseUnusedBundlesCache() { _source.CleanBundleCache(); }

} // namespace Quorvel
