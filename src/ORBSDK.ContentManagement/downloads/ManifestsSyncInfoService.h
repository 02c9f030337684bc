#pragma once

#include "ORBSDK.ContentManagement/downloads/ManifestsAvailabilityService.h"

#include <set>
#include <string>

namespace Quorvel {

class ContentCatalogService;

// Checks in batches which bundles are on the device, and marks these in ManifestsAvailabilityService.
class ManifestsSyncInfoService {
public:
    ManifestsSyncInfoService(ContentCatalogService& catalog, ManifestsAvailabilityService& availability)
        : _catalog(catalog), _availability(availability) {}

    bool IsDownloaded(const std::string& manifest) const {
        return _availability.IsAllDownloadedToRegistry({manifest});
    }
    void EnqueueForCheck(const std::string& manifest);
    void FlushCheckRequest();
    // Whether all requested checks are done.
    Kiln::ReadOnlyProperty<bool> IsReady() const { return _isReady; }

    // Calls the function once with the bundle's key, as soon as the bundle is known to be on the device:
    // possibly within this call.
    Kiln::Subscription CallbackWhenAvailable(const std::string& manifest,
                                             std::function<void(const std::string&)> callback);
    // Marks all bundles as unchecked. Waiting callbacks still run.
    void DropCache() { _availability.DropCache(); }

private:
    Kiln::Task<> CheckForDownloadedManifests();

    ContentCatalogService& _catalog;
    ManifestsAvailabilityService& _availability;
    std::set<std::string> _toCheck;
    bool _isChecking = false;
    Kiln::Property<bool> _isReady;
};

} // namespace Quorvel
