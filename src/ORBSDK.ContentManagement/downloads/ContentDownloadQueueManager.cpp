/*
 * Keeps a queue of bundle keys and works through it in one coroutine. Enqueuing starts this run if
 * the state is Completed; otherwise the current run picks up the additions. Each pass of the run
 * waits for permission, pauses on a slow connection, or downloads the front bundle. _run numbers
 * the runs, so that one which ReleaseAll has ended notices this when it resumes.
 */
#include "ORBSDK.ContentManagement/downloads/ContentDownloadQueueManager.h"

#include "ORBSDK.ContentManagement/catalog/ContentCatalogService.h"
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
        // The queue grows within this loop, so a key that is listed twice in one call is added
        // once: {A, A} returns 1 for a known bundle A.
        if (IsEnqueued(manifest) || !_manifestAssetsRegistry.HasAddress(manifest)) continue;
        _downloadQueue.push_back(manifest);
        ++added;
    }
    if (added > 0 && _contentDownloadState == ContentDownloadState::Completed)
        Kiln::Forget(RunAsync(), "the download of content");
    return added;
}

int Queue::ReleaseManifestsFromDownload(const std::vector<std::string>& manifests) {
    return static_cast<int>(std::erase_if(_downloadQueue, [&](const std::string& manifest) {
        return std::ranges::find(manifests, manifest) != manifests.end();
    }));
}

void Queue::ReleaseAll() {
    _downloadQueue.clear();
    // Declaring the run ended during a download would let the next enqueue start a second download
    // beside it.
    if (_activeOperation) return;
    ++_run; // ends a run that is waiting
    _contentDownloadState = ContentDownloadState::Completed;
}

bool Queue::IsEnqueued(const std::string& manifest) const {
    return _activeOperation == manifest ||
           std::ranges::find(_downloadQueue, manifest) != _downloadQueue.end();
}

Kiln::Task<> Queue::RunAsync() {
    const int run = ++_run;
    bool hasArrived = false;
    while (run == _run && !_downloadQueue.empty()) {
        if (!IsDownloadPermitted())
            co_await AwaitDownloadPermit(run);
        else if (!_downloadSpeedValidator.IsDownloadSpeedNormal())
            co_await DelayNextPackageDownload(_downloadQueue.front(), false);
        else
            hasArrived = co_await DownloadFirstAsync();
    }
    // A run that was ended must leave the state and the tracking alone, since a newer run may be
    // using them.
    if (run != _run) co_return;
    _downloadSpeedValidator.StopTracking();
    _contentDownloadState = ContentDownloadState::Completed;
    if (hasArrived) _finished.Publish(true);
}

Kiln::Task<> Queue::AwaitDownloadPermit(int run) {
    _contentDownloadState = ContentDownloadState::AwaitingPermit;
    // Not awaited, so a permit that is given before the size is known ends the wait below without
    // delay.
    Kiln::Forget(SendDownloadPermitRequest(), "asking for permission to download");
    while (run == _run && !_downloadQueue.empty() && !IsDownloadPermitted())
        co_await Kiln::Frames(1);
}

Kiln::Task<> Queue::SendDownloadPermitRequest() {
    _permitRequested.Publish(co_await _contentCatalogService.GetDownloadSizeForManifests(
        {_downloadQueue.begin(), _downloadQueue.end()}));
}

Kiln::Task<> Queue::DelayNextPackageDownload(std::string manifest, bool afterFailure) {
    // Makes the speed count as normal again. Otherwise the run would find the same low speed after
    // the pause, and pause again instead of downloading.
    _downloadSpeedValidator.StopTracking();
    if (BadConnectionSecondsDelayTime < 1) co_return;
    _contentDownloadState = ContentDownloadState::Delayed;
    _postponed.Publish({manifest, afterFailure});
    co_await Kiln::Seconds(BadConnectionSecondsDelayTime);
}

Kiln::Task<bool> Queue::DownloadFirstAsync() {
    // A copy, because pop_front destroys the element.
    const std::string manifest = _downloadQueue.front();
    _downloadQueue.pop_front();
    _activeOperation = manifest;
    _contentDownloadState = ContentDownloadState::Downloading;
    _downloadSpeedValidator.StartTracking();
    const auto download = DownloadDependenciesByManifestAsync(
        manifest, [=, this](float share) { _progressed.Publish({manifest, share}); });
    _started.Publish(manifest);
    co_await download.Completion();
    const bool hasArrived = !download.HasFailed();
    if (hasArrived) {
        _completed.Publish(manifest);
    } else {
        // Goes back to the front before the event is sent, so that a subscriber to the failure can
        // still release it. A bundle that the registry no longer knows isn't tried again.
        if (_manifestAssetsRegistry.HasAddress(manifest)) _downloadQueue.push_front(manifest);
        _failed.Publish({manifest, download.Error()});
    }
    _activeOperation.reset(); // only now: a subscriber's ReleaseAll must not end this run
    if (!hasArrived) co_await DelayNextPackageDownload(manifest, true);
    co_return hasArrived;
}

} // namespace Quorvel
