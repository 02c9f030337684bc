#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/tasks/Task.h"

#include <functional>
#include <map>
#include <optional>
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
    // The same by what is known already.
    bool IsAllDownloadedToRegistry(const std::vector<std::string>& manifests) const {
        return SelectNotDownloaded(manifests).empty();
    }
    // Those that aren't known to be there.
    std::vector<std::string> SelectNotDownloaded(std::vector<std::string> manifests) const;

    // Runs the function once, when all of them are there, but never within this call. It is released when the
    // subscription ends.
    Kiln::Subscription CallbackWhenAllDownloaded(std::function<void()> callback,
                                                 const std::vector<std::string>& manifests);
    // Sends once, when the bundle is known to be there: immediately if it is already.
    Kiln::Stream<std::optional<bool>> Arrival(const std::string& manifest);
    void MarkAsDownloaded(const std::string& manifest) { _downloaded[manifest].Set(true); }
    // Drops what is known; whoever waits is not told any more.
    void Forget() { _downloaded.clear(); }
    // Drops what is known; whoever waits goes on waiting.
    void DropCache();

private:
    Kiln::Task<bool> CheckIfDownloaded(std::string manifest);
    Kiln::Task<> AwaitDownloadedAsync(std::string manifest);

    ContentCatalogService& _catalog;
    const ContentDownloadQueueManager& _downloads;
    // Nothing is known of one for which somebody waits though the catalog couldn't answer.
    std::map<std::string, Kiln::Property<std::optional<bool>>> _downloaded;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel
