#include "Tillwick.Game/cloud/sync/SyncingSyncState.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <utility>

namespace Quorvel::Tillwick {

Kiln::Task<> SyncingSyncState::Run() {
    _startedAt = Kiln::Engine::Current().clock.MonotonicSeconds();
    std::optional<SyncState> next;
    const bool looksFirst = _request.Direction == SyncDirection::Down || HasIdentityDivergence();
    if (looksFirst && !_request.OverwriteServer) next = co_await Download();
    if (!next) next = co_await Upload();
    if (IsActive()) ChangeState(*next);
}

const std::string& SyncingSyncState::FarmId() const {
    const auto* player = _player.Current();
    return player ? player->playerId : _baseData.playerId;
}

bool SyncingSyncState::HasIdentityDivergence() const {
    return FarmId() != _account.PlayerId() && !_known.IsFamiliar(FarmId());
}

Kiln::Task<std::optional<SyncState>> SyncingSyncState::Download() {
    const auto found = co_await _cloud.DownloadProgressAsync();
    if (!IsActive()) co_return SyncState::Idle;
    if (found.Outcome == DownloadOutcome::Kind::Failure) co_return Fail(found.FailureKind);
    ReportRestoreCheck(found.CloudJson.empty() ? CloudRestoreResult::NotFound : CloudRestoreResult::Found);
    if (found.CloudJson.empty()) co_return std::nullopt;

    const auto copy = Read(found.CloudJson, found.IsForcedByServer);
    if (_boot.IsInPreloaderStage() && !_boot.HasLocalProgress()) co_return Restore(copy);
    if (IsKnown(copy)) co_return std::nullopt;
    // What this device had when the game started may have come after it. The farm of now always has.
    const bool isOlder = copy.Farm && copy.Farm->playerId == FarmId() &&
                         copy.Farm->LastSaved.Value() <= _baseData.LastSaved.Value();
    if (isOlder && found.Outcome == DownloadOutcome::Kind::Ok) co_return std::nullopt;
    co_return Clash(copy);
}

Kiln::Task<SyncState> SyncingSyncState::Upload() {
    for (bool overwrites = _request.OverwriteServer;; overwrites = true) {
        const auto progress = _sync.Progress();
        _known.Add(FarmId(), progress.LastSaved); // first: there may be no answer
        const auto answer =
            co_await _cloud.UploadAsync(progress.Json, Kiln::EnumText(_request.Reason), overwrites);
        if (!IsActive()) co_return SyncState::Idle;
        if (answer.Outcome == UploadOutcome::Kind::Failure) co_return Fail(answer.FailureKind);
        ReportRestoreCheck(CloudRestoreResult::Found);
        if (answer.Outcome == UploadOutcome::Kind::Ok) {
            _known.ForgetDemand();
            _sync.MarkUploaded();
            _analytics.MarkSaveSucceeded();
            co_return SyncState::Synced;
        }
        const auto copy = Read(answer.CloudJson, answer.IsForcedByServer);
        if (overwrites || !IsKnown(copy)) co_return Clash(copy);
    }
}

// Whatever stands in the way of it: the new farm has an id of its own, so the player will be asked later.
SyncState SyncingSyncState::Restore(const CloudCopy& copy) {
    if (!_taker.Take(copy)) return SyncState::Idle;
    _analytics.ReportProgressRestored(copy.Farm->Level.Value(), copy.Farm->HarvestsDone.Value(),
                                      MillisecondsSinceStart());
    _analytics.MarkCloudAutoRestored();
    return SyncState::Synced;
}

SyncState SyncingSyncState::Clash(const CloudCopy& copy) {
    if (copy.Json.empty()) {
        Debug::LogWarning("[Sync] The cloud has other progress, but doesn't tell which");
        return SyncState::Idle;
    }
    _sync.SetPendingConflict(copy);
    return SyncState::Conflict;
}

SyncState SyncingSyncState::Fail(CloudFailureKind kind) {
    const bool isOffline = !Kiln::ApplicationFacts::Current().isNetworkReachable();
    const bool isTimeout = kind == CloudFailureKind::Timeout;
    ReportRestoreCheck(isOffline   ? CloudRestoreResult::Offline
                       : isTimeout ? CloudRestoreResult::Timeout
                                   : CloudRestoreResult::ServerError);
    _analytics.ReportSaveFailed(_request.Reason, isOffline   ? SaveErrorType::Offline
                                                 : isTimeout ? SaveErrorType::Timeout
                                                             : SaveErrorType::ServerError);
    return SyncState::Idle;
}

bool SyncingSyncState::IsKnown(const CloudCopy& copy) const {
    return copy.Farm && _known.IsKnown(FarmId(), copy.Farm->LastSaved.Value(), copy.IsForcedByServer);
}

CloudCopy SyncingSyncState::Read(const std::string& json, bool isForced) const {
    CloudCopy copy{json, nullptr, isForced};
    try {
        const auto save = Kiln::Json::ParseSave(json);
        if (save.Has("PlayerId"))
            copy.Farm = std::dynamic_pointer_cast<PlayerData>(_saveLoad.JSONToBaseData(save));
    } catch (const Kiln::Error& error) {
        Debug::LogWarning(std::string("[Sync] The progress in the cloud can't be read: ") + error.what());
    }
    return copy;
}

std::int64_t SyncingSyncState::MillisecondsSinceStart() const {
    return static_cast<std::int64_t>(1000 * (Kiln::Engine::Current().clock.MonotonicSeconds() - _startedAt));
}

void SyncingSyncState::ReportRestoreCheck(CloudRestoreResult result) {
    if (!_request.IsForBoot() || std::exchange(_restoreCheckReported, true)) return;
    _analytics.ReportRestoreCheck(result, _boot.IsFirstLaunch(), MillisecondsSinceStart(),
                                  !_boot.IsInPreloaderStage());
}

} // namespace Quorvel::Tillwick
