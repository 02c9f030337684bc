#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Task.h"

#include <cstdint>
#include <deque>
#include <exception>
#include <string>
#include <vector>

namespace Quorvel {

class ContentCatalogService;
class DownloadSpeedValidator;
class IContentSource;
class IPlayerPrefs;
class ManifestAssetsRegistry;

enum class ContentDownloadState { Completed, Downloading, Delayed, AwaitingPermit };

// Downloads bundles ahead of their use, one after the other. It waits for the player's permission, and for a
// while when the connection is slow or a download has failed; that one is tried again first.
class ContentDownloadQueueManager : public Kiln::IInitializable {
public:
    ContentDownloadQueueManager(DownloadSpeedValidator& speed, ContentCatalogService& catalog,
                                const ManifestAssetsRegistry& registry, IContentSource& source,
                                IPlayerPrefs& preferences)
        : _speed(speed), _catalog(catalog), _registry(registry), _source(source), _preferences(preferences) {}
    void Initialize() override;

    // Known bundles only, each once. Answers how many were added.
    int EnqueueManifestsToDownload(const std::vector<std::string>& manifests);
    // Answers how many were waiting. The one that is being downloaded goes on.
    int ReleaseManifestsFromDownload(const std::vector<std::string>& manifests);
    void ReleaseAll();

    ContentDownloadState DownloadState() const { return _state; }
    bool IsEnqueued(const std::string& manifest) const;
    std::size_t LeftToDownload() const { return _downloadQueue.size(); }

    // Stored for the next runs.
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
    // With the number of bytes that are waiting.
    Kiln::Stream<std::uint64_t> DownloadPermitRequested() const { return _permitRequested; }
    Kiln::Stream<std::string> QueueElementDownloadStarted() const { return _started; }
    Kiln::Stream<Progress> QueueElementDownloadProgressed() const { return _progressed; }
    Kiln::Stream<std::string> QueueElementDownloadCompleted() const { return _completed; }
    Kiln::Stream<Failure> QueueElementDownloadFailed() const { return _failed; }
    Kiln::Stream<Postponement> DownloadPostponed() const { return _postponed; }
    // Nothing is left.
    Kiln::Stream<bool> DownloadFinished() const { return _finished; }

private:
    // Works until the queue is empty or another run takes over.
    Kiln::Task<> RunAsync();
    Kiln::Task<> AwaitPermitAsync(int run);
    Kiln::Task<> RequestPermitAsync();
    Kiln::Task<> DelayAsync(bool afterFailure);
    // Answers whether it has arrived.
    Kiln::Task<bool> DownloadFirstAsync();

    DownloadSpeedValidator& _speed;
    ContentCatalogService& _catalog;
    const ManifestAssetsRegistry& _registry;
    IContentSource& _source;
    IPlayerPrefs& _preferences;
    std::deque<std::string> _downloadQueue; // while downloading, the first one is under way
    ContentDownloadState _state = ContentDownloadState::Completed;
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
