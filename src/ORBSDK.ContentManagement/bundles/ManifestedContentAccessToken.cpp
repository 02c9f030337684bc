/*
 * Lets only the newest request change the token. LoadContentAsync and UnloadContentAsync start an
 * operation through Begin, which supersedes the running one, and their coroutines check
 * isTerminated before they touch the token again. _manifest names the held bundle, while
 * _currentOperation describes the newest request, so the two can differ. Bundles are given back
 * through Release, which gathers the running releases for FinishDisposalAsync to wait on.
 */
#include "ORBSDK.ContentManagement/bundles/ManifestedContentAccessToken.h"

#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"

#include <algorithm>
#include <utility>

namespace Quorvel {

using Token = ManifestedContentAccessToken;

Kiln::Task<ManifestLoadResult> Token::LoadContentAsync(const std::string& manifestKey) {
    if (IsDisposed()) return Kiln::Finished(ManifestLoadResult::Superseded);
    // A repeated request for the same key joins the running load instead of superseding it.
    if (IsRunning(OperationType::Loading) && _currentOperation->targetKey == manifestKey)
        return _currentOperation->result.Task();

    const auto operation = Begin(OperationType::Loading, manifestKey);
    // Must precede the comparison below, or a request for the same key would end as Loaded without
    // loading anything.
    if (!_manifestLoadService.TryGetLoaded(_manifest)) _manifest.clear(); // it was unloaded elsewhere
    if (!_manifest.empty() && _manifest == manifestKey)
        EndLoad(operation, ManifestLoadResult::Loaded);
    else if (!_manifestAssetsRegistry.HasAddress(manifestKey))
        EndLoad(operation, ManifestLoadResult::NotExists);
    else
        Kiln::Forget(RunLoadAsync(operation), "loading the bundle " + manifestKey);
    return operation->result.Task();
}

Kiln::Task<ManifestLoadResult>
Token::LoadContentOfFirstAvailableManifestAsync(const std::vector<std::string>& manifestKeys) {
    if (manifestKeys.empty()) throw Kiln::ArgumentError("Value cannot be an empty collection.");
    const auto known = std::ranges::find_if(
        manifestKeys, [this](const std::string& key) { return _manifestAssetsRegistry.HasAddress(key); });
    // If no key is known, the last one is passed on, so that the request still gets a result:
    // NotExists, unless the token already holds or is loading that bundle.
    return LoadContentAsync(known == manifestKeys.end() ? manifestKeys.back() : *known);
}

Kiln::Task<> Token::RunLoadAsync(Operation operation) {
    SetStatus(ContentStatus::Loading);
    // A subscriber to the status may have replaced this request. Its bundle has then been released
    // already, and loading it now would leave nobody to release it.
    if (operation->isTerminated) co_return;
    const auto result = co_await _manifestLoadService.LoadAsync(operation->targetKey);
    if (operation->isTerminated) co_return; // SupersedeOperation has released the bundle
    if (result == ManifestLoadResult::Loaded) {
        // Holding "A" and loading "B", _manifest becomes "B" before "A" is released. If "B" fails,
        // "B" is released and "A" stays.
        const auto previous = std::exchange(_manifest, operation->targetKey);
        if (!previous.empty()) (void)Release(previous);
    } else if (result != ManifestLoadResult::Superseded) {
        (void)Release(operation->targetKey);
    }
    EndLoad(operation, result);
}

void Token::EndLoad(const Operation& operation, ManifestLoadResult result) {
    // Set before anything is published: a subscriber that starts a new request then finds this one
    // completed, and SupersedeOperation doesn't release the bundle that was just loaded.
    operation->result.Set(result);
    switch (result) {
    case ManifestLoadResult::Loaded:
        SetStatus(ContentStatus::Loaded);
        _whenLoaded.Publish(true);
        break;
    case ManifestLoadResult::Superseded: // another owner has unloaded the bundle
        SetStatus(operation->statusBefore);
        break;
    default:
        // The status tells of the newest request, not of the held bundle, so _manifest may still
        // name an older bundle here.
        SetStatus(result == ManifestLoadResult::NotExists ? ContentStatus::NotExists
                                                          : ContentStatus::FailedToLoad);
        _whenFailed.Publish(true);
    }
    TellCompleted(operation);
}

Kiln::Task<> Token::UnloadContentAsync() {
    if (IsDisposed()) co_return;
    if (IsRunning(OperationType::Unloading)) {
        // This wait also ends if a newer request supersedes the unload, because SupersedeOperation
        // sets the result too.
        const auto running = _currentOperation->result.Task();
        co_await running;
        co_return;
    }
    // Read before SupersedeOperation ends the load. Without a running load the status stays, for
    // example NotInitialized.
    const bool wasLoading = IsRunning(OperationType::Loading);
    if (_manifest.empty()) {
        SupersedeOperation();
        if (wasLoading) SetStatus(ContentStatus::Unloaded);
        co_return;
    }
    const auto operation = Begin(OperationType::Unloading, std::exchange(_manifest, ""));
    // Started before the status is published, because a subscriber may dispose the token at once,
    // and disposal waits only for releases already in _releasesInFlight.
    const auto release = Release(operation->targetKey);
    SetStatus(ContentStatus::Unloading);
    co_await release;
    if (operation->isTerminated) co_return;
    operation->result.Set(ManifestLoadResult::Superseded);
    SetStatus(ContentStatus::Unloaded);
    TellCompleted(operation);
}

void Token::Dispose() {
    if (IsDisposed()) return;
    SupersedeOperation();
    if (!_manifest.empty()) (void)Release(std::exchange(_manifest, ""));
    // Both releases must be recorded by now, since FinishDisposalAsync waits for those in
    // _releasesInFlight when it starts.
    SetStatus(ContentStatus::Disposing);
    Kiln::Forget(FinishDisposalAsync(), "releasing a content token");
}

Kiln::Task<> Token::FinishDisposalAsync() {
    const auto releases = _releasesInFlight;
    co_await releases;
    SetStatus(ContentStatus::Disposed);
}

bool Token::IsDisposed() const {
    return _status == ContentStatus::Disposing || _status == ContentStatus::Disposed;
}

Kiln::Task<ContentStatus> Token::AwaitStatus(ContentStatus status, ContentStatus alternative) const {
    const auto fits = [=, this](ContentStatus current) {
        return current == status || current == alternative || IsDisposed();
    };
    return fits(_status) ? Kiln::Finished(_status) : Kiln::FirstOf(StatusChanged().Filter(fits));
}

Token::Operation Token::Begin(OperationType type, const std::string& targetKey) {
    // Taken before superseding. If "B" replaces the running load of "A", it inherits the status
    // from before "A", so that a superseded result can't restore Loading.
    const auto statusBefore = IsRunning(OperationType::Loading)     ? _currentOperation->statusBefore
                              : IsRunning(OperationType::Unloading) ? ContentStatus::Unloaded
                                                                    : _status;
    SupersedeOperation();
    _currentOperation = std::make_shared<TokenOperation>(type, targetKey, statusBefore);
    return _currentOperation;
}

void Token::SupersedeOperation() {
    if (IsCompleted()) return;
    _currentOperation->isTerminated = true;
    _currentOperation->result.Set(ManifestLoadResult::Superseded);
    // An unload has already released its bundle, so only a load has one to give back.
    if (_currentOperation->type == OperationType::Loading) (void)Release(_currentOperation->targetKey);
}

Kiln::Task<> Token::Release(const std::string& manifestKey) {
    const auto release = _manifestLoadService.UnloadAsync(manifestKey);
    _releasesInFlight =
        _releasesInFlight.IsDone() ? release : Kiln::AllOf<void>({_releasesInFlight, release});
    return release;
}

void Token::SetStatus(ContentStatus status) {
    // The status is stored before it is published, so subscribers and the filter in AwaitStatus
    // see the new one.
    if (std::exchange(_status, status) != status) _statusChanged.Publish(status);
}

void Token::TellCompleted(const Operation& operation) const {
    // Subscribers told earlier may have begun another request, which then reports its own
    // completion.
    if (_currentOperation == operation) _whenCompleted.Publish(true);
}

} // namespace Quorvel
