#include "ORBSDK.ContentManagement/downloads/ContentDownloadQueueManager.h"

#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"
#include "ORBSDK.ContentManagement/catalog/IContentSource.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "ORBSDK.ContentManagement/downloads/DownloadSpeedValidator.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"

#include <algorithm>

namespace Quorvel {

using Queue = ContentDownloadQueueManager;

static const std::string permissionKey = "idp";

void Queue::Initialize() { _isDownloadPermitted = _preferences.GetInt(permissionKey, 0) > 0; }

void Queue::SetDownloadPermitted(bool isPermitted) {
    _isDownloadPermitted = isPermitted;
    _preferences.SetInt(permissionKey, isPermitted ? 1 : 0);
    _preferences.Save();
}

int Queue::EnqueueManifestsToDownload(const std::vector<std::string>& manifests) {
    int added = 0;
    for (const auto& manifest : manifests) {
        if (IsEnqueued(manifest) || !_registry.HasAddress(manifest)) continue;
        _downloadQueue.push_back(manifest);
        ++added;
    }
    if (added > 0 && _state == ContentDownloadState::Completed)
        Kiln::Forget(RunAsync(), "the download of content");
    return added;
}

int Queue::ReleaseManifestsFromDownload(const std::vector<std::string>& manifests) {
    const auto waiting = _downloadQueue.begin() + (_state == ContentDownloadState::Downloading ? 1 : 0);
    const auto kept = std::remove_if(waiting, _downloadQueue.end(), [&](const std::string& manifest) {
        return std::ranges::find(manifests, manifest) != manifests.end();
    });
    const auto count = _downloadQueue.end() - kept;
    _downloadQueue.erase(kept, _downloadQueue.end());
    return static_cast<int>(count);
}

void Queue::ReleaseAll() {
    ReleaseManifestsFromDownload({_downloadQueue.begin(), _downloadQueue.end()});
    if (_state == ContentDownloadState::Downloading) return;
    ++_run; // nobody needs to wait any more
    _state = ContentDownloadState::Completed;
}

bool Queue::IsEnqueued(const std::string& manifest) const {
    return std::ranges::find(_downloadQueue, manifest) != _downloadQueue.end();
}

Kiln::Task<> Queue::RunAsync() {
    const int run = ++_run;
    bool hasArrived = false;
    while (run == _run && !_downloadQueue.empty()) {
        if (!IsDownloadPermitted())
            co_await AwaitPermitAsync(run);
        else if (!_speed.IsDownloadSpeedNormal())
            co_await DelayAsync(false);
        else
            hasArrived = co_await DownloadFirstAsync();
    }
    if (run != _run) co_return;
    _speed.StopTracking();
    _state = ContentDownloadState::Completed;
    if (hasArrived) _finished.Publish(true);
}

Kiln::Task<> Queue::AwaitPermitAsync(int run) {
    _state = ContentDownloadState::AwaitingPermit;
    Kiln::Forget(RequestPermitAsync(), "asking for permission to download");
    while (run == _run && !_downloadQueue.empty() && !IsDownloadPermitted())
        co_await Kiln::Frames(1);
}

Kiln::Task<> Queue::RequestPermitAsync() {
    _permitRequested.Publish(
        co_await _catalog.GetDownloadSizeForManifests({_downloadQueue.begin(), _downloadQueue.end()}));
}

Kiln::Task<> Queue::DelayAsync(bool afterFailure) {
    _speed.StopTracking();
    if (BadConnectionSecondsDelayTime < 1) co_return;
    _state = ContentDownloadState::Delayed;
    _postponed.Publish({_downloadQueue.front(), afterFailure});
    co_await Kiln::Seconds(BadConnectionSecondsDelayTime);
}

Kiln::Task<bool> Queue::DownloadFirstAsync() {
    const std::string manifest = _downloadQueue.front();
    _state = ContentDownloadState::Downloading;
    _speed.StartTracking();
    const auto download = _source.DownloadDependencies({_registry.TryGetAddress(manifest)->Address});
    _started.Publish(manifest);
    do {
        co_await Kiln::Frames(1);
        const auto status = download.Status.Value();
        _speed.AppendDownloadStatus(status, manifest);
        _progressed.Publish({manifest, download.Completion.IsDone() ? 1 : status.Percent()});
    } while (!download.Completion.IsDone());

    if (download.Completion.HasFailed()) {
        _failed.Publish({manifest, download.Completion.State()->Error()});
        co_await DelayAsync(true);
        co_return false;
    }
    _downloadQueue.pop_front();
    _completed.Publish(manifest);
    co_return true;
}

} // namespace Quorvel
