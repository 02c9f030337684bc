#pragma once

#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Task.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadResult.h"

#include <memory>
#include <string>
#include <vector>

namespace Quorvel {

class ManifestAssetsRegistry;
class ManifestLoadService;

enum class ContentStatus {
    Disposing = -3, // until all its bundles have been released
    Disposed = -2,
    NotInitialized = -1,
    Loading = 101,
    Unloading = 102,
    Loaded = 201,
    Unloaded = 202,
    FailedToLoad = 250,
    NotExists = 252,
};

// Holds one bundle at a time for its owner. A new request replaces the previous one. The old bundle is
// released once the new one is loaded, and kept if that fails.
class ManifestedContentAccessToken {
public:
    ManifestedContentAccessToken(const ManifestAssetsRegistry& registry, ManifestLoadService& loadService)
        : _manifestAssetsRegistry(registry), _manifestLoadService(loadService) {}

    Kiln::Task<ManifestLoadResult> LoadContentAsync(const std::string& manifestKey);
    // Loads the first of these bundles that exists.
    Kiln::Task<ManifestLoadResult>
    LoadContentOfFirstAvailableManifestAsync(const std::vector<std::string>& manifestKeys);
    Kiln::Task<> UnloadContentAsync();
    // Releases the bundle. The token can't load anything afterwards.
    void Dispose();

    // The key of the bundle that the token holds, or empty.
    const std::string& Manifest() const { return _manifest; }
    ContentStatus Status() const { return _status; }
    // Whether the newest request has ended.
    bool IsCompleted() const { return !_currentOperation || _currentOperation->result.Task().IsDone(); }

    // Waits until the status is one of these, or the token is disposed. Returns the status.
    Kiln::Task<ContentStatus> AwaitStatus(ContentStatus status, ContentStatus alternative) const;
    Kiln::Task<ContentStatus> AwaitStatus(ContentStatus status) const { return AwaitStatus(status, status); }

    Kiln::Stream<ContentStatus> StatusChanged() const { return _statusChanged; }
    // Sent when a load has succeeded, when it has failed, and when the newest request has ended.
    Kiln::Stream<bool> Loaded() const { return _whenLoaded; }
    Kiln::Stream<bool> Failed() const { return _whenFailed; }
    Kiln::Stream<bool> Completed() const { return _whenCompleted; }

private:
    enum class OperationType { Loading, Unloading };
    struct TokenOperation {
        OperationType type;
        std::string targetKey;
        ContentStatus statusBefore;
        bool isTerminated = false; // superseded: must not change the token any more
        Kiln::TaskSource<ManifestLoadResult> result;
    };
    using Operation = std::shared_ptr<TokenOperation>;

    Operation Begin(OperationType type, const std::string& targetKey);
    void SupersedeOperation();
    bool IsRunning(OperationType type) const { return !IsCompleted() && _currentOperation->type == type; }
    bool IsDisposed() const;

    Kiln::Task<> RunLoadAsync(Operation operation);
    void EndLoad(const Operation& operation, ManifestLoadResult result);
    void TellCompleted(const Operation& operation) const;
    Kiln::Task<> FinishDisposalAsync();
    Kiln::Task<> Release(const std::string& manifestKey);
    void SetStatus(ContentStatus status);

    const ManifestAssetsRegistry& _manifestAssetsRegistry;
    ManifestLoadService& _manifestLoadService;
    std::string _manifest;
    ContentStatus _status = ContentStatus::NotInitialized;
    Operation _currentOperation; // the newest request, even if it has ended
    Kiln::Task<> _releasesInFlight = Kiln::Finished();
    Kiln::Subject<ContentStatus> _statusChanged;
    Kiln::Subject<bool> _whenLoaded;
    Kiln::Subject<bool> _whenFailed;
    Kiln::Subject<bool> _whenCompleted;
};

} // namespace Quorvel
