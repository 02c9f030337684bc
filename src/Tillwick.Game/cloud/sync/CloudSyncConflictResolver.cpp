#include "Tillwick.Game/cloud/sync/CloudSyncConflictResolver.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/cloud/login/CloudPlayerId.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CloudSyncConflictResolver> listed;

void CloudSyncConflictResolver::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CloudSyncConflictResolver>(info).Operation("PostponeConflict",
                                                           &CloudSyncConflictResolver::PostponeConflict);
}

// Empty for what is no time at which anybody has played.
static std::string TimeText(std::int64_t ticks) {
    if (ticks <= 0 || ticks > Kiln::DateTime::maxTicks) return "";
    return Kiln::DateTime(ticks).ToString(Consts::ConflictDateFormat);
}

CloudSyncConflictResolver::CloudSyncConflictResolver(GameService& game, ISaveLoad& saveLoad, UIState& uiState,
                                                     ICloudProgressService& cloudProgress,
                                                     const IConnectionCheckService& connectivity,
                                                     ICloudAnalytics& cloudAnalytics,
                                                     const ICloudAuthService& cloudAuth,
                                                     ICloudSaveVersionGuard& versionGuard, ISyncManager& sync)
    : _game(game), _saveLoad(saveLoad), _uiState(uiState), _cloudProgress(cloudProgress),
      _connectivity(connectivity), _cloudAnalytics(cloudAnalytics), _cloudAuth(cloudAuth),
      _versionGuard(versionGuard), _sync(sync) {}

CloudSyncSnapshotData CloudSyncConflictResolver::Local() const {
    const auto& player = _game.Player;
    return {.Level = player.Level.Value(),
            .Score = Kiln::NumberText(player.Experience.Value(), "F0"),
            .LastPlayed = TimeText(player.LastSaved.Value())};
}

void CloudSyncConflictResolver::PresentCloud(CloudSyncSnapshotData cloud, std::string rawJson) {
    _cloud = std::move(cloud);
    _cloudRawJson = std::move(rawJson);
}

Kiln::Task<> CloudSyncConflictResolver::ChooseLocal() {
    if (!EnsureConnected()) co_return;
    AdoptKestrunPlayerId();
    const std::string json = _saveLoad.BaseDataToJSON(_game.Player).Print();
    if (!co_await Upload(json, "ChooseLocal")) co_return;
    // Should the disk be full, the same progress is saved again soon.
    _saveLoad.SaveRawJson(json, Consts::SaveReasonConflictResolved);
    _sync.MarkProgressSynced();
    Resolve(ConflictChoice::Local);
}

Kiln::Task<> CloudSyncConflictResolver::ChooseCloud() {
    if (_versionGuard.TryRefuse(_cloudRawJson, VersionGuardPath)) {
        PostponeConflict();
        co_return;
    }
    if (_cloudRawJson.empty()) {
        Debug::LogWarning(
            "[Kestrun] ChooseCloud aborted — no cloud JSON in memory (PresentCloud not called or empty).");
        co_return;
    }
    if (!EnsureConnected()) co_return;
    const std::string json = CloudPlayerId::AlignToKestrun(_cloudRawJson, _cloudAuth.PlayerId());
    if (!co_await Upload(json, "ChooseCloud") || !EnsureConnected()) co_return;
    if (co_await _cloudProgress.AcceptServerCopyAsync())
        ReplaceProgress(json);
    else
        ShowNoInternet("[Kestrun] ChooseCloud server-ack failed —");
}

void CloudSyncConflictResolver::PostponeConflict() {
    PresentCloud({}, "");
    _game.Player.CloudSyncConflict.Set(false);
    _uiState.MenuOpen.Set(Menu::None);
}

bool CloudSyncConflictResolver::EnsureConnected() const {
    if (_connectivity.IsConnected().Value()) return true;
    ShowNoInternet("[Kestrun] Conflict resolution skipped — no internet connection,");
    return false;
}

void CloudSyncConflictResolver::ShowNoInternet(const std::string& reason) const {
    // Its button postpones the conflict.
    Debug::LogWarning(reason + " surfacing No Internet popup");
    _uiState.MenuOpen.Set(Menu::NoInternetPopup);
}

// Makes this save the server's. The choice is named in the log.
Kiln::Task<bool> CloudSyncConflictResolver::Upload(std::string json, const char* choice) const {
    const auto reason = Kiln::EnumText(SyncReason::ConflictResolved);
    const auto upload = co_await _cloudProgress.UploadAsync(std::move(json), reason, true);
    if (upload.Outcome == UploadOutcome::Kind::Ok) co_return true;
    ShowNoInternet(Debug::FormatMessage("{0} {1} upload failed ({2}) —", Consts::TagKestrun, choice,
                                        Kiln::EnumText(upload.Outcome)));
    co_return false;
}

void CloudSyncConflictResolver::AdoptKestrunPlayerId() const {
    if (const auto id = _cloudAuth.PlayerId(); !id.empty()) _game.Player.playerId = id;
}

// Writes the cloud's save in the place of the player's, and loads the farm from it.
void CloudSyncConflictResolver::ReplaceProgress(const std::string& json) {
    if (!_saveLoad.SaveRawJson(json, Consts::SaveReasonCloudLoad)) {
        Debug::LogWarning("[Kestrun] ChooseCloud could not write the save. The conflict stays open.");
        return;
    }
    _saveLoad.SetSuppressPlayerWrites(true); // until the farm is loaded, the old progress is still in memory
    try {
        _sync.MarkProgressRestored(json);
        AdoptKestrunPlayerId();
        Resolve(ConflictChoice::Cloud);
        _game.ReloadMain();
    } catch (...) {
        _saveLoad.SetSuppressPlayerWrites(false);
        throw;
    }
}

void CloudSyncConflictResolver::Resolve(ConflictChoice choice) {
    _cloudAnalytics.ReportConflictResolved(choice, _game.Player.Level.Value(), _cloud.Level);
    PostponeConflict();
}

} // namespace Quorvel::Tillwick
