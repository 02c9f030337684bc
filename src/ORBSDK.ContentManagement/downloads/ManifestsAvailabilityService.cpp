#include "ORBSDK.ContentManagement/downloads/ManifestsAvailabilityService.h"

#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"
#include "ORBSDK.ContentManagement/downloads/ContentDownloadQueueManager.h"

namespace Quorvel {

void ManifestsAvailabilityService::Initialize() {
    const auto mark = [this](const std::string& manifest) { MarkAsDownloaded(manifest); };
    _subscriptions.Add(_downloads.QueueElementDownloadCompleted().Subscribe(mark));
    _subscriptions.Add(_catalog.ManifestCheckedAsDownloaded().Subscribe(mark));
}

void ManifestsAvailabilityService::Dispose() {
    _subscriptions.End();
    Forget();
}

Kiln::Task<bool>
ManifestsAvailabilityService::IsAllDownloadedToCatalogAsync(std::vector<std::string> manifests) {
    for (const auto& manifest : manifests)
        if (!co_await IsDownloadedAsync(manifest)) co_return false;
    co_return true;
}

std::vector<std::string>
ManifestsAvailabilityService::SelectNotDownloaded(std::vector<std::string> manifests) const {
    std::erase_if(manifests, [this](const std::string& manifest) {
        const auto known = _downloaded.find(manifest);
        return known != _downloaded.end() && known->second.Value();
    });
    return manifests;
}

Kiln::Task<> ManifestsAvailabilityService::AwaitAllDownloadedAsync(std::vector<std::string> manifests) {
    for (const auto& manifest : manifests) {
        if (co_await IsDownloadedAsync(manifest)) continue;
        const auto arrival = _downloaded[manifest].Filter([](bool isDownloaded) { return isDownloaded; });
        co_await Kiln::FirstOf(arrival);
    }
}

Kiln::Task<bool> ManifestsAvailabilityService::IsDownloadedAsync(std::string manifest) {
    const auto known = _downloaded.find(manifest);
    if (known != _downloaded.end()) co_return known->second.Value();
    const bool isDownloaded = co_await _catalog.IsBundleDownloaded(manifest);
    _downloaded.try_emplace(manifest, isDownloaded);
    co_return isDownloaded;
}

} // namespace Quorvel
