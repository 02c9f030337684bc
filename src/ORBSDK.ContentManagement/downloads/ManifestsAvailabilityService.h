#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/tasks/Task.h"

#include <map>
#include <string>
#include <vector>

namespace Quorvel {

class ContentCatalogService;
class ContentDownloadQueueManager;

// Remembers which bundles are on the device, and tells when they have arrived.
class ManifestsAvailabilityService : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ManifestsAvailabilityService(ContentCatalogService& catalog, const ContentDownloadQueueManager& downloads)
        : _catalog(catalog), _downloads(downloads) {}
    void Initialize() override;
    void Dispose() override;

    // Asks the catalog about those of which nothing is known yet.
    Kiln::Task<bool> IsAllDownloadedToCatalogAsync(std::vector<std::string> manifests);
    // Those that aren't known to be there.
    std::vector<std::string> SelectNotDownloaded(std::vector<std::string> manifests) const;

    // Ends when all of them are there.
    Kiln::Task<> AwaitAllDownloadedAsync(std::vector<std::string> manifests);
    void MarkAsDownloaded(const std::string& manifest) { _downloaded[manifest].Set(true); }
    // Drops what is known; whoever waits is not told any more.
    void Forget() { _downloaded.clear(); }

private:
    Kiln::Task<bool> IsDownloadedAsync(std::string manifest);

    ContentCatalogService& _catalog;
    const ContentDownloadQueueManager& _downloads;
    std::map<std::string, Kiln::Property<bool>> _downloaded;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel
