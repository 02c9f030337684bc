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

// Remembers which bundles are on the device, and notices newly downloaded ones.
class ManifestsAvailabilityService : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    ManifestsAvailabilityService(ContentCatalogService& catalog, const ContentDownloadQueueManager& downloads)
        : _catalog(catalog), _downloads(downloads) {}
    void Initialize() override;
    void Dispose() override;

    // Whether all are on the device. Only asks the catalog about unchecked bundles.
    Kiln::Task<bool> IsAllDownloadedToCatalogAsync(std::vector<std::string> manifests);
    // The same, without asking the catalog.
    bool IsAllDownloadedToRegistry(const std::vector<std::string>& manifests) const {
        return SelectNotDownloaded(manifests).empty();
    }
    // The bundles that aren't known to be on the device.
    std::vector<std::string> SelectNotDownloaded(std::vector<std::string> manifests) const;

    // Calls the function once all bundles are on the device, but never within this call. Ending the
    // subscription destroys the function.
    Kiln::Subscription CallbackWhenAllDownloaded(std::function<void()> callback,
                                                 const std::vector<std::string>& manifests);
    // Sends one value, as soon as the bundle is known to be on the device.
    Kiln::Stream<std::optional<bool>> Arrival(const std::string& manifest);
    void MarkAsDownloaded(const std::string& manifest) { _downloaded[manifest].Set(true); }
    // Forgets all bundles. Callbacks that wait for a download won't run.
    void Forget() { _downloaded.clear(); }
    // Marks all bundles as unchecked. Waiting callbacks still run.
    void DropCache();

private:
    Kiln::Task<bool> CheckIfDownloaded(std::string manifest);
    Kiln::Task<> AwaitDownloadedAsync(std::string manifest);

    ContentCatalogService& _catalog;
    const ContentDownloadQueueManager& _downloads;
    // A value is empty while it is unknown whether the bundle is on the device.
    std::map<std::string, Kiln::Property<std::optional<bool>>> _downloaded;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel
