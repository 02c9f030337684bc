#pragma once

#include "Kiln/streams/Property.h"
#include "ORBSDK.ContentManagement/catalog/AddressLabelPair.h"
#include "ORBSDK.ContentManagement/catalog/IContentCatalogService.h"

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <typeindex>
#include <vector>

namespace Quorvel {

class AssetCatalog;
class IContentSource;
class ManifestAssetsRegistry;

// Reads the catalog when the game starts, and says which of its assets are already on the device.
class ContentCatalogService : public IContentCatalogService {
public:
    ContentCatalogService(AssetCatalog& catalog, ManifestAssetsRegistry& registry, IContentSource& source)
        : _catalog(catalog), _registry(registry), _source(source) {}

    Kiln::Task<> InitializeAsync() override;
    bool IsContentCatalogsAccessible() const override { return _catalogReady.Task().IsDone(); }
    // Waits until the catalog has been read. Never ends if reading fails or isn't requested.
    Kiln::Task<> AwaitContentCatalogAsync() const { return _catalogReady.Task(); }

    bool HasLocations(std::type_index type, const AddressLabelPair& pair) const;

    // Whether the whole bundle is on the device. False for an unknown one.
    Kiln::Task<bool> IsBundleDownloaded(std::string manifest);
    // Sends a bundle's key when it is first found on the device.
    Kiln::Stream<std::string> ManifestCheckedAsDownloaded() const { return _checkedAsDownloaded; }
    Kiln::Task<bool> IsAssetDownloaded(std::type_index type, AddressLabelPair pair);
    // Doesn't wait for the catalog: returns false until it has been read.
    Kiln::Task<bool> IsAssetDownloaded(std::string address);

    // The number of bytes still to be downloaded for all these bundles. Ignores unknown ones.
    Kiln::Task<std::uint64_t> GetDownloadSizeForManifest(const std::string& manifest) {
        return GetDownloadSizeForManifests({manifest});
    }
    Kiln::Task<std::uint64_t> GetDownloadSizeForManifests(std::vector<std::string> manifests);
    Kiln::Task<std::uint64_t> GetDownloadSize(std::type_index type, std::vector<AddressLabelPair> pairs);

    void ReleaseUnusedBundlesCache();

private:
    Kiln::Task<> InitializeOnceAsync();

    AssetCatalog& _catalog;
    ManifestAssetsRegistry& _registry;
    IContentSource& _source;
    std::optional<Kiln::Task<>> _initialization;
    Kiln::TaskSource<> _catalogReady;
    std::map<std::string, Kiln::Task<std::uint64_t>> _sizeChecks; // running checks, by address
    std::set<std::string> _checkedManifests;
    Kiln::Subject<std::string> _checkedAsDownloaded;
};

} // namespace Quorvel
