/*
 * Caches for each bundle whether it is on the device: yes, no or unknown. The catalog is asked on
 * demand, while completed downloads and the catalog's own findings set the answer to yes. Each
 * answer is an observable property, so waiting for a bundle means watching its property until it
 * turns true.
 */
#include "ORBSDK.ContentManagement/downloads/ManifestsAvailabilityService.h"

#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"
#include "ORBSDK.ContentManagement/downloads/ContentDownloadQueueManager.h"
#include "Tillwick.Core/log/Debug.h"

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
        if (!co_await CheckIfDownloaded(manifest)) co_return false;
    co_return true;
}

std::vector<std::string>
ManifestsAvailabilityService::SelectNotDownloaded(std::vector<std::string> manifests) const {
    // Both no and unknown count as not downloaded, because an empty optional isn't equal to true.
    std::erase_if(manifests, [this](const std::string& manifest) {
        const auto known = _downloaded.find(manifest);
        return known != _downloaded.end() && known->second.Value() == true;
    });
    return manifests;
}

Kiln::Subscription
ManifestsAvailabilityService::CallbackWhenAllDownloaded(std::function<void()> callback,
                                                        const std::vector<std::string>& manifests) {
    std::vector<Kiln::Task<>> arrivals;
    for (const auto& manifest : manifests)
        arrivals.push_back(AwaitDownloadedAsync(manifest));
    // The delay of one frame keeps the callback out of this call even if all answers are already
    // known.
    return Kiln::ToStream(Kiln::AllOf(std::move(arrivals)))
        .DelayFrames(1)
        .Subscribe([callback = std::move(callback)](const auto&) { callback(); });
}

Kiln::Task<> ManifestsAvailabilityService::AwaitDownloadedAsync(std::string manifest) {
    const auto check = CheckIfDownloaded(manifest);
    co_await check.Completion();
    if (check.HasFailed())
        Debug::LogWarning("[Content] Can't check whether " + manifest +
                          " is on the device: " + Kiln::ErrorMessage(check.Error()));
    else if (check.Get())
        co_return;
    // Reached after a no and after a failed check alike, so an error only postpones the callback
    // until the bundle is marked.
    co_await Kiln::FirstOf(Arrival(manifest));
}

Kiln::Stream<std::optional<bool>> ManifestsAvailabilityService::Arrival(const std::string& manifest) {
    return _downloaded[manifest].First([](const auto& isDownloaded) { return isDownloaded == true; });
}

void ManifestsAvailabilityService::DropCache() {
    // Empties the values but keeps the properties, because waiting subscribers are attached to
    // them.
    for (auto& [_, isDownloaded] : _downloaded)
        isDownloaded.Set(std::nullopt);
}

Kiln::Task<bool> ManifestsAvailabilityService::CheckIfDownloaded(std::string manifest) {
    const auto known = _downloaded.find(manifest);
    if (known != _downloaded.end() && known->second.Value()) co_return *known->second.Value();
    const bool isDownloaded = co_await _catalog.IsBundleDownloaded(manifest);
    // Looked up anew, since the map may have changed during the wait. If the bundle was marked as
    // downloaded meanwhile, the catalog's older no doesn't replace that.
    auto& answer = _downloaded[manifest];
    if (!answer.Value()) answer.Set(isDownloaded);
    co_return isDownloaded;
}

} // namespace Quorvel
