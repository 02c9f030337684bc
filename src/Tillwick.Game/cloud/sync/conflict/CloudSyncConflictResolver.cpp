/*
 * Summarises both farms for the player to compare, and carries out the choice between them. Either
 * choice checks the connection, saves to disk, records the copy in _known and uploads, in this
 * order, and only then takes over the other farm or the account's id. When the server doesn't
 * accept an upload, Upload decides whether the player sees another farm, a popup or nothing more.
 * The copy in _cloud links the calls: PresentCloud sets it, the choices compare against it, and
 * PostponeConflict clears it, also after a choice that succeeded.
 */
#include "Tillwick.Game/cloud/sync/conflict/CloudSyncConflictResolver.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/cloud/login/CloudPlayerId.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CloudSyncConflictResolver> listed;

void CloudSyncConflictResolver::Describe(Kiln::ClassInfo& info) {
    // The operation is found by this text, so renaming the method doesn't rename it.
    Kiln::Class<CloudSyncConflictResolver>(info).Operation("PostponeConflict",
                                                           &CloudSyncConflictResolver::PostponeConflict);
}

// Returns an empty text if the time is missing or invalid.
static std::string TimeText(std::int64_t ticks) {
    // Zero, negative values and maxTicks + 1 give an empty text; maxTicks itself is still
    // formatted.
    if (ticks <= 0 || ticks > Kiln::DateTime::maxTicks) return "";
    return Kiln::DateTime(ticks).ToString(Consts::ConflictDateFormat);
}

static CloudSyncSnapshotData SnapshotOf(const PlayerData& player) {
    return {.Level = player.Level.Value(),
            .Score = std::to_string(PlayerXp::Shown(player.Experience.Value())),
            .Gems = PlayerNumbers::Amount(player.Gems.Value()),
            .LastPlayed = TimeText(player.LastSaved.Value())};
}

CloudSyncSnapshotData CloudSyncConflictResolver::Local() const { return SnapshotOf(_game.Player); }

CloudSyncSnapshotData CloudSyncConflictResolver::Cloud() const {
    if (!_cloud.Farm) return {};
    auto snapshot = SnapshotOf(*_cloud.Farm);
    // The raw time goes along with the formatted one because ConflictSyncState calculates the age
    // of the farm from it.
    snapshot.LastSavedTicks = _cloud.Farm->LastSaved.Value();
    return snapshot;
}

// Saves before the upload: if the game is killed before the response, the disk must have what the server has.
// The farm gets the account's id only when the server has accepted it: until then, each sync finds the
// conflict again.
Kiln::Task<> CloudSyncConflictResolver::ChooseLocal() {
    if (!EnsureConnected()) co_return;
    auto& player = _game.Player;
    const auto accountId = _cloudAuth.PlayerId();
    // Adopted before the save and before the text is made, so that the disk and the upload both
    // contain it.
    if (_cloud.Farm) player.NoAds.Adopt(_cloud.Farm->NoAds);
    _saveLoad.Save(player, Consts::SaveReasonConflictResolved);
    if (!_saveLoad.IsOnDisk()) co_return PostponeConflict();
    // Kept in a local, because the player may be saved again during the upload, while _known must
    // get the time of the save that was sent.
    const std::int64_t lastSaved = player.LastSaved.Value();
    _known.Add(lastSaved);
    _sent.insert(lastSaved);
    const auto json = _saveLoad.BaseDataToJSON(player).PrintSave();
    if (!co_await Upload(CloudPlayerId::AlignToKestrun(json, accountId), "ChooseLocal")) co_return;
    // Without an account id, the farm keeps the id it has.
    if (!accountId.empty()) player.playerId = accountId;
    _known.AddTaken(player.playerId, lastSaved);
    _saveLoad.Save(player, Consts::SaveReasonConflictResolved);
    _sync.MarkProgressSynced();
    Resolve(ConflictChoice::Local);
}

Kiln::Task<> CloudSyncConflictResolver::ChooseCloud() {
    // Comes before the check for a farm: a text from a newer version may not be readable, and
    // would otherwise end there with the conflict still open.
    if (_versionGuard.TryRefuse(_cloud.CloudJson, VersionGuardPath::ChooseCloud)) {
        PostponeConflict();
        co_return;
    }
    if (!_cloud.Farm) {
        Debug::LogWarning(
            "[Kestrun] ChooseCloud aborted — no cloud JSON in memory (PresentCloud not called or "
            "empty).");
        co_return;
    }
    if (!EnsureConnected()) co_return;
    // Saves first, to find out whether the disk has room for the other farm. If not, the player is told.
    _saveLoad.Save(_game.Player, Consts::SaveReasonConflictResolved);
    if (!_saveLoad.IsOnDisk() || !_known.BeginTaking()) co_return PostponeConflict();
    const auto json = CloudPlayerId::AlignToKestrun(_cloud.CloudJson, _cloudAuth.PlayerId());
    if (!co_await Upload(json, "ChooseCloud")) co_return;
    const bool isAccepted = co_await _cloudProgress.AcceptServerCopyAsync();
    // The resolver may be disposed during the wait, and must then leave the farm and the menus
    // alone.
    if (_isDisposed) co_return;
    if (!isAccepted) co_return ShowNoInternet("ChooseCloud server-ack failed —");
    _taker.Take(_cloud) ? Resolve(ConflictChoice::Cloud) : PostponeConflict();
}

// Keeps the device's farm. Setting CloudSyncConflict to false is also the signal that
// ConflictSyncState waits for, so every way of closing the conflict has to pass through here.
void CloudSyncConflictResolver::PostponeConflict() {
    _cloud = {};
    _game.Player.CloudSyncConflict.Set(false);
    _uiState.MenuOpen.Set(Menu::None);
}

bool CloudSyncConflictResolver::EnsureConnected() const {
    const bool isConnected = _connectivity.IsConnected().Value();
    if (!isConnected) ShowNoInternet("Conflict resolution skipped — no internet connection,");
    return isConnected;
}

Kiln::Task<bool> CloudSyncConflictResolver::Upload(std::string json, std::string choice) {
    // Asked about the copy that the server has stored: it may be overwritten only if the player
    // has seen it or it was sent from here.
    const auto mayReplace = [this](const DownloadOutcome& stored) {
        return !_isDisposed && !IsUnseenFarm(stored.CloudJson);
    };
    const auto upload =
        co_await _cloudProgress.UploadAsync(json, Kiln::EnumText(SyncReason::ConflictResolved), mayReplace);
    if (_isDisposed) co_return false;
    const bool hasAnswered = upload.Outcome != UploadOutcome::Kind::Failure;
    // The conflict came without a farm's text. From now on SyncingSyncState defers such a conflict
    // instead of asking the player again.
    if (hasAnswered && _cloud.CloudJson.empty()) _known.IgnoreMissingFarm();
    if (upload.Outcome == UploadOutcome::Kind::Ok) co_return true;
    // A farm from a newer version must be caught first, because IsUnseenFarm returns true for it
    // too, and it would be presented as a choice.
    if (_versionGuard.TryRefuse(upload.CloudJson, VersionGuardPath::PendingConflict))
        PostponeConflict();
    else if (IsUnseenFarm(upload.CloudJson))
        PresentCloud(CloudCopy::Read(upload.CloudJson, upload.IsForcedByServer, _saveLoad));
    else
        ShowNoInternet(choice + " upload failed (" + Kiln::EnumText(upload.Outcome) + ") —");
    co_return false;
}

bool CloudSyncConflictResolver::IsUnseenFarm(const std::string& cloudJson) const {
    if (_versionGuard.TryRefuse(cloudJson, VersionGuardPath::PendingConflict)) return true;
    const auto copy = CloudCopy::Read(cloudJson, false, _saveLoad);
    // Farms are told apart by the time of their save. Say the player was shown a farm saved at
    // 300, and a save of 500 was sent but its response was lost. If the next try finds 500 on the
    // server, it differs from 300 but is in _sent, so it may be replaced. A farm saved at 550
    // elsewhere is unseen.
    return copy.Farm && copy.LastSaved() != _cloud.LastSaved() && !_sent.contains(copy.LastSaved());
}

// The button of the popup postpones the conflict.
void CloudSyncConflictResolver::ShowNoInternet(const std::string& reason) const {
    Debug::LogWarningFormat("{0} {1} surfacing No Internet popup", Consts::TagKestrun, reason);
    _uiState.MenuOpen.Set(Menu::NoInternetPopup);
}

void CloudSyncConflictResolver::Resolve(ConflictChoice choice) {
    // Reported first, because PostponeConflict clears the cloud's farm, whose level is needed
    // here.
    _cloudAnalytics.ReportConflictResolved(choice, Local().Level, Cloud().Level);
    PostponeConflict();
}

} // namespace Quorvel::Tillwick
