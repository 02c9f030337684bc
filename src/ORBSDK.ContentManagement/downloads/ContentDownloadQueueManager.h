#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "ORBSDK.ContentManagement/downloads/BaseContentDownloadManager.h"

#include <cstdint>
#include <deque>
#include <exception>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel {

class ContentCatalogService;
class IPlayerPrefs;

enum class ContentDownloadState { Completed, Downloading, Delayed, AwaitingPermit };

// Downloads bundles ahead of their use, one after the other. Waits for the player's permission. Pauses
// briefly if the connection is slow, and after a failed download, which is then tried again first.
class ContentDownloadQueueManager : public BaseContentDownloadManager, public Kiln::IInitializable {
public:
    ContentDownloadQueueManager(DownloadSpeedValidator& speed, ContentCatalogService& catalog,
                                const ManifestAssetsRegistry& registry, IContentSource& source,
                                IPlayerPrefs& preferences)
        : BaseContentDownloadManager(registry, source, speed), _contentCatalogService(catalog),
          _preferences(preferences) {}
    void Initialize() override;

    // Queues known bundles, each once. Returns whether, or how many, were added.
    bool EnqueueManifestToDownload(const std::string& manifest) {
        return EnqueueManifestsToDownload({manifest}) > 0;
    }
    int EnqueueManifestsToDownload(const std::vector<std::string>& manifests);
    // Removes waiting bundles. Returns whether, or how many, there were. A running download continues.
    bool ReleaseManifestFromDownload(const std::string& manifest) {
        return ReleaseManifestsFromDownload({manifest}) > 0;
    }
    int ReleaseManifestsFromDownload(const std::vector<std::string>& manifests);
    void ReleaseAll();

    ContentDownloadState DownloadState() const { return _contentDownloadState; }
    bool IsEnqueued(const std::string& manifest) const;
    std::size_t LeftToDownload() const { return _downloadQueue.size() + (_activeOperation ? 1 : 0); }

    // Also applies to later runs of the game.
    void SetDownloadPermitted(bool isPermitted);
    bool IsDownloadPermitted() const { return !PermissionValidationEnabled || _isDownloadPermitted; }
    bool PermissionValidationEnabled = true;
    int BadConnectionSecondsDelayTime = 2;

    struct Progress {
        std::string Manifest;
        float Share; // from 0 to 1
    };
    struct Failure {
        std::string Manifest;
        std::exception_ptr Error;
    };
    struct Postponement {
        std::string Manifest;
        bool AfterFailure;
    };
    // Sends the number of bytes to download.
    Kiln::Stream<std::uint64_t> DownloadPermitRequested() const { return _permitRequested; }
    Kiln::Stream<std::string> QueueElementDownloadStarted() const { return _started; }
    Kiln::Stream<Progress> QueueElementDownloadProgressed() const { return _progressed; }
    Kiln::Stream<std::string> QueueElementDownloadCompleted() const { return _completed; }
    Kiln::Stream<Failure> QueueElementDownloadFailed() const { return _failed; }
    Kiln::Stream<Postponement> DownloadPostponed() const { return _postponed; }
    // Sent when the last bundle in the queue has arrived.
    Kiln::Stream<bool> DownloadFinished() const { return _finished; }

private:
    // Works until the queue is empty or another run takes over.
    Kiln::Task<> RunAsync();
    Kiln::Task<> AwaitDownloadPermit(int run);
    Kiln::Task<> SendDownloadPermitRequest();
    Kiln::Task<> DelayNextPackageDownload(std::string manifest, bool afterFailure);
    // Returns whether the download succeeded.
    Kiln::Task<bool> DownloadFirstAsync();

    ContentCatalogService& _contentCatalogService;
    IPlayerPrefs& _preferences;
    std::deque<std::string> _downloadQueue;
    std::optional<std::string> _activeOperation; // the bundle that is being downloaded
    ContentDownloadState _contentDownloadState = ContentDownloadState::Completed;
    int _run = 0;
    bool _isDownloadPermitted = false;

    Kiln::Subject<std::uint64_t> _permitRequested;
    Kiln::Subject<std::string> _started;
    Kiln::Subject<Progress> _progressed;
    Kiln::Subject<std::string> _completed;
    Kiln::Subject<Failure> _failed;
    Kiln::Subject<Postponement> _postponed;
    Kiln::Subject<bool> _finished;
};

} // namespace Quorvel
