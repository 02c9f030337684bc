#include "Tillwick.Game/cloud/sync/SyncingSyncState.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <utility>

namespace Quorvel::Tillwick {

Kiln::Task<> SyncingSyncState::RunAsync() {
    auto next = SyncState::Idle; // after an error too, so that the machine accepts the next request
    try {
        next = co_await Sync();
    } catch (const std::exception& error) {
        Debug::LogException(error);
    }
    if (IsActive()) ChangeState(next);
}

// The server only reports another farm if it knows that this device has a different one. It doesn't know
// after the device was reset to an older state or has lost its save. So each run of the game checks the cloud
// first, until it has uploaded a save.
Kiln::Task<SyncState> SyncingSyncState::Sync() {
    _startedAt = Kiln::Engine::Current().clock.MonotonicSeconds();
    const bool checksFirst =
        _request.Direction == SyncDirection::Down || _sync.UploadedSave().Value().empty();
    std::optional<SyncState> next;
    if (checksFirst && !_request.HasCheckedCloud) next = co_await DownloadAsync();
    co_return next ? *next : co_await DoUploadAsync();
}

Kiln::Task<std::optional<SyncState>> SyncingSyncState::DownloadAsync() {
    const auto found = co_await _cloud.DownloadProgressAsync();
    if (!IsActive()) co_return SyncState::Idle;
    if (found.Outcome == DownloadOutcome::Kind::Failure) {
        if (_request.Direction == SyncDirection::Up) co_return FailUpload(found.FailureKind);
        ReportRestoreCheckIfBoot(ToError<CloudRestoreResult>(found.FailureKind));
        co_return SyncState::Synced;
    }
    ReportRestoreCheckIfBoot(found.CloudJson.empty() ? CloudRestoreResult::NotFound
                                                     : CloudRestoreResult::Found);
    const auto copy = CloudCopy::Read(found.CloudJson, found.IsForcedByServer, _saveLoad);
    const auto choice = Choose(copy, found.Outcome == DownloadOutcome::Kind::Conflict);
    if (choice == FarmChoice::Theirs) co_return co_await Restore(copy);
    if (choice != FarmChoice::Ours) co_return HandleConflict(copy);

    // Done if there is nothing to upload. At the start of the game, the upload becomes a request of its own,
    // so that the player needn't wait for it.
    const bool uploads = _request.Direction == SyncDirection::Up || found.CloudJson.empty();
    if (uploads && !_boot.IsInPreloaderStage()) co_return std::nullopt;
    if (uploads) {
        auto upload = _request;
        upload.HasCheckedCloud = true;
        _sync.SetPendingDuringSyncing(upload);
    }
    _sync.MarkProgressSynced();
    co_return SyncState::Synced;
}

// The server may have a farm although it doesn't send the text. A text that can't be read doesn't count as a
// farm, unless a newer version of the game has written it.
FarmChoice SyncingSyncState::Choose(const CloudCopy& copy, bool isFromElsewhere) const {
    const auto& [json, farm, isDemanded] = copy;
    const auto* path = VersionGuardPath::PendingConflict;
    const bool serverHasFarm = farm || (json.empty() ? isFromElsewhere : _versionGuard.TryRefuse(json, path));
    return ChooseFarm({.serverHasFarm = serverHasFarm,
                       .isDemanded = isDemanded,
                       .isFromElsewhere = isFromElsewhere,
                       .isKnown = farm && _known.IsKnown(*farm),
                       .isOlder = farm && _known.IsOlder(*farm),
                       .isLost = farm && _known.HasLost(*farm),
                       .hasPlayed = _boot.HasLocalProgress(),
                       .isShown = !_boot.IsInPreloaderStage()});
}

Kiln::Task<SyncState> SyncingSyncState::DoUploadAsync() {
    const KestrunCloudProgressService::MayReplace mayReplace = [this](const DownloadOutcome& stored) {
        const auto copy = CloudCopy::Read(stored.CloudJson, stored.IsForcedByServer, _saveLoad);
        return IsActive() && Choose(copy, true) == FarmChoice::Ours;
    };
    bool overwrites = _request.OverwriteServer;
    for (int attempt = 1;;) {
        const auto progress = _sync.Progress();
        // Added first: if the response is lost, this device must still recognise its own copy later.
        if (!_known.Add(progress.LastSaved)) co_return SyncState::Idle;
        const auto answer = co_await _cloud.UploadAsync(progress.Json, Kiln::EnumText(_request.Reason),
                                                        overwrites ? mayReplace : nullptr);
        if (!IsActive()) co_return SyncState::Idle;
        if (answer.Outcome == UploadOutcome::Kind::Failure) {
            if (attempt++ >= Consts::SyncMaxAttempts) co_return FailUpload(answer.FailureKind);
            co_await Kiln::Seconds(Consts::SyncRetryDelaySec, Kiln::MainThreadUnscaled());
            if (!IsActive()) co_return SyncState::Idle;
            continue;
        }
        ReportRestoreCheckIfBoot(CloudRestoreResult::Found);
        if (answer.Outcome == UploadOutcome::Kind::Ok) {
            _known.AddAccepted(progress.LastSaved);
            _sync.MarkUploadDone(Kiln::Engine::Current().clock.UtcNow(), progress.Json);
            _sync.MarkProgressSynced();
            _analytics.MarkSaveSucceeded();
            co_return SyncState::Synced;
        }
        const auto copy = CloudCopy::Read(answer.CloudJson, answer.IsForcedByServer, _saveLoad);
        if (std::exchange(overwrites, true) || Choose(copy, true) != FarmChoice::Ours)
            co_return HandleConflict(copy);
    }
}

// If this fails, a later sync decides again which farm to keep. A server that demands its farm must first be
// told that the device takes it, or it would demand it again.
Kiln::Task<SyncState> SyncingSyncState::Restore(CloudCopy copy) {
    if (_versionGuard.TryRefuse(copy.CloudJson, VersionGuardPath::FirstLaunchRestore))
        co_return SyncState::Synced;
    if (copy.IsForcedByServer) {
        const bool hasHeard = _known.BeginTaking() && co_await _cloud.AcceptServerCopyAsync();
        if (!hasHeard || !IsActive()) co_return SyncState::Idle;
        if (!_boot.IsInPreloaderStage()) co_return HandleConflict(copy); // a farm is shown by now
    }
    if (!_taker.Take(copy)) co_return SyncState::Idle;
    _analytics.ReportProgressRestored(copy.Farm->Level.Value(), copy.Farm->HarvestsDone.Value(),
                                      MillisecondsSinceStart());
    _analytics.MarkCloudAutoRestored();
    co_return SyncState::Synced;
}

SyncState SyncingSyncState::HandleConflict(const CloudCopy& copy) {
    if (copy.CloudJson.empty() && (copy.IsForcedByServer || _known.IgnoresMissingFarm())) {
        Debug::LogWarningFormat("{0} {1} conflict outcome carried empty cloudJson (reason={2}) — deferring",
                                Consts::TagSync, copy.IsForcedByServer ? "Forced" : "Open",
                                Kiln::EnumText(_request.Reason));
        return SyncState::Idle;
    }
    _sync.SetPendingConflict({copy, _request.Reason, _context});
    return SyncState::Conflict;
}

SyncState SyncingSyncState::FailUpload(CloudFailureKind kind) {
    Debug::LogWarningFormat("{0} Upload abandoned after {1} attempts — deferring to next trigger",
                            Consts::TagSync, Consts::SyncMaxAttempts);
    ReportRestoreCheckIfBoot(ToError<CloudRestoreResult>(kind));
    _analytics.ReportSaveFailed(_request.Reason, ToError<SaveErrorType>(kind));
    return SyncState::Idle;
}

template <class Error> Error SyncingSyncState::ToError(CloudFailureKind kind) const {
    if (!Kiln::ApplicationFacts::Current().isNetworkReachable()) return Error::Offline;
    return kind == CloudFailureKind::Timeout ? Error::Timeout : Error::ServerError;
}

ConflictContext SyncingSyncState::CaptureContext() const {
    if (_boot.IsInPreloaderStage()) return ConflictContext::LaunchCheck;
    return _boot.IsFirstLaunch() ? ConflictContext::FirstLaunchDeferred : ConflictContext::InSessionReconnect;
}

std::int64_t SyncingSyncState::MillisecondsSinceStart() const {
    return static_cast<std::int64_t>(1000 * (Kiln::Engine::Current().clock.MonotonicSeconds() - _startedAt));
}

void SyncingSyncState::ReportRestoreCheckIfBoot(CloudRestoreResult result) {
    if (!_request.IsForBoot() || std::exchange(_restoreCheckReported, true)) return;
    _analytics.ReportRestoreCheck(result, _boot.IsFirstLaunch(), MillisecondsSinceStart(),
                                  !_boot.IsInPreloaderStage());
}

} // namespace Quorvel::Tillwick
