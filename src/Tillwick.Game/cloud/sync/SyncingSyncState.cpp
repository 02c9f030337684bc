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
    auto next = SyncState::Idle; // after an error too: the next wish must find the machine ready
    try {
        next = co_await Sync();
    } catch (const std::exception& error) {
        Debug::LogException(error);
    }
    if (IsActive()) ChangeState(next);
}

// The server tells of another farm only if it knows that this device has a different one. It doesn't when the
// device was put back to an older state, or has lost its save. So each run looks until it is in step.
Kiln::Task<SyncState> SyncingSyncState::Sync() {
    _startedAt = Kiln::Engine::Current().clock.MonotonicSeconds();
    const bool looksFirst =
        _request.Direction == SyncDirection::Down || !_sync.ProgressSynced().Value() || _known.HasTaken();
    std::optional<SyncState> next;
    if (looksFirst && !_request.OverwriteServer && !_request.HasLooked) next = co_await DownloadAsync();
    co_return next ? *next : co_await DoUploadAsync();
}

const std::string& SyncingSyncState::FarmId() const {
    const auto* player = _player.Current();
    return player ? player->playerId : _baseData.playerId;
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
    if (found.CloudJson.empty()) co_return KeepFarm(true);

    const auto copy = CloudCopy::Read(found.CloudJson, found.IsForcedByServer, _saveLoad);
    if (_boot.IsInPreloaderStage() && !_boot.HasLocalProgress()) co_return Restore(copy);
    if (_known.IsPromised()) co_return HandleConflict(copy);
    const bool isOwn = copy.Farm && copy.Farm->playerId == FarmId();
    const bool isOlder =
        isOwn && found.Outcome == DownloadOutcome::Kind::Ok && _known.IsOlder(FarmId(), copy.LastSaved());
    // The server still knows whether it is another device's.
    const bool isUnreadable =
        !copy.Farm && !_versionGuard.TryRefuse(copy.CloudJson, VersionGuardPath::PendingConflict);
    if (IsKnown(copy) || isOlder || isUnreadable) co_return KeepFarm(_request.Direction == SyncDirection::Up);
    if (isOwn && _boot.IsInPreloaderStage() && _known.HasLost(FarmId(), copy.LastSaved()))
        co_return Restore(copy);
    co_return HandleConflict(copy);
}

// The cloud has nothing newer. Who only looked is done. So is the start of the game, which doesn't wait for
// the upload.
std::optional<SyncState> SyncingSyncState::KeepFarm(bool uploads) {
    if (uploads && !_boot.IsInPreloaderStage()) return std::nullopt;
    if (uploads) {
        auto upload = _request;
        upload.HasLooked = true;
        _sync.SetPendingDuringSyncing(upload);
    }
    _sync.MarkProgressSynced();
    return SyncState::Synced;
}

Kiln::Task<SyncState> SyncingSyncState::DoUploadAsync() {
    const KestrunCloudProgressService::MayReplace isKnown = [this](const DownloadOutcome& stored) {
        return IsActive() && IsKnown(CloudCopy::Read(stored.CloudJson, stored.IsForcedByServer, _saveLoad));
    };
    bool overwrites = _request.OverwriteServer;
    for (int attempt = 1;;) {
        const auto progress = _sync.Progress();
        // First: there may be no answer, and later nobody would know whose copy the server has.
        if (!_known.Add(FarmId(), progress.LastSaved)) co_return SyncState::Idle;
        const auto answer = co_await _cloud.UploadAsync(progress.Json, Kiln::EnumText(_request.Reason),
                                                        overwrites ? isKnown : nullptr);
        if (!IsActive()) co_return SyncState::Idle;
        if (answer.Outcome == UploadOutcome::Kind::Failure) {
            if (attempt++ >= Consts::SyncMaxAttempts) co_return FailUpload(answer.FailureKind);
            co_await Kiln::Seconds(Consts::SyncRetryDelaySec, Kiln::MainThreadUnscaled());
            if (!IsActive()) co_return SyncState::Idle;
            continue;
        }
        ReportRestoreCheckIfBoot(CloudRestoreResult::Found);
        if (answer.Outcome == UploadOutcome::Kind::Ok) {
            _known.ForgetDemand();
            _sync.MarkUploadDone(Kiln::Engine::Current().clock.UtcNow(), progress.LastSaved);
            _sync.MarkProgressSynced();
            _analytics.MarkSaveSucceeded();
            co_return SyncState::Synced;
        }
        const auto copy = CloudCopy::Read(answer.CloudJson, answer.IsForcedByServer, _saveLoad);
        if (std::exchange(overwrites, true) || !IsKnown(copy)) co_return HandleConflict(copy);
    }
}

// Whatever stands in the way of it: the new farm has an id of its own, so the player will be asked later.
SyncState SyncingSyncState::Restore(const CloudCopy& copy) {
    if (_versionGuard.TryRefuse(copy.CloudJson, VersionGuardPath::FirstLaunchRestore))
        return SyncState::Synced;
    if (!_taker.Take(copy)) return SyncState::Idle;
    _analytics.ReportProgressRestored(copy.Farm->Level.Value(), copy.Farm->HarvestsDone.Value(),
                                      MillisecondsSinceStart());
    _analytics.MarkCloudAutoRestored();
    return SyncState::Synced;
}

SyncState SyncingSyncState::HandleConflict(const CloudCopy& copy) {
    if (copy.CloudJson.empty() && (copy.IsForcedByServer || _known.IsMissingKnown())) {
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

bool SyncingSyncState::IsKnown(const CloudCopy& copy) const {
    return copy.Farm && _known.IsKnown(FarmId(), copy.LastSaved(), copy.IsForcedByServer);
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
