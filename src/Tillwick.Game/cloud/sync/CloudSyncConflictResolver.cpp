/*
 * Carries the player's answer to a sync conflict through to the save, the sync and the UI.
 * PresentCloud stores the cloud's copy, Local and Cloud summarise the two farms, and one of the
 * choices follows. Both choices need a connection and a successful save before Resolve reports
 * them and closes the conflict through PostponeConflict. Clearing CloudSyncConflict there is also
 * what ConflictSyncState waits for.
 */
#include "Tillwick.Game/cloud/sync/CloudSyncConflictResolver.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/log/Debug.h"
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

static CloudSyncSnapshotData SnapshotOf(const PlayerData& player) {
    return {.Level = player.Level.Value(),
            .Score = Kiln::NumberText(player.Experience.Value(), "F0"),
            .LastPlayed = TimeText(player.LastSaved.Value())};
}

CloudSyncSnapshotData CloudSyncConflictResolver::Local() const { return SnapshotOf(_game.Player); }

CloudSyncSnapshotData CloudSyncConflictResolver::Cloud() const {
    return _cloud.Farm ? SnapshotOf(*_cloud.Farm) : CloudSyncSnapshotData();
}

void CloudSyncConflictResolver::ChooseLocal() {
    if (!EnsureConnected()) return;
    auto& player = _game.Player;
    // The account's id and the cloud's No Ads days go in through SaveAsOne, tied to the save that
    // stores them. An empty account id keeps the present one, and an unreadable cloud copy leaves
    // NoAds alone.
    const auto adoptAccount = [&] {
        if (const auto id = _cloudAuth.PlayerId(); !id.empty()) player.playerId = id;
        if (_cloud.Farm) player.NoAds.Adopt(_cloud.Farm->NoAds);
    };
    if (!_saveLoad.SaveAsOne(player, Consts::SaveReasonConflictResolved, adoptAccount)) return;
    // Comes after the save, since adoptAccount may have changed playerId, the id that the copy is
    // filed under.
    if (_cloud.Farm) _known.Add(player.playerId, _cloud.Farm->LastSaved.Value());
    _sync.Request(SyncRequest::For(SyncReason::ConflictResolved));
    Resolve(ConflictChoice::Local);
}

void CloudSyncConflictResolver::ChooseCloud() {
    if (EnsureConnected() && _taker.Take(_cloud)) Resolve(ConflictChoice::Cloud);
}

void CloudSyncConflictResolver::PostponeConflict() {
    _cloud = {};
    _game.Player.CloudSyncConflict.Set(false);
    _uiState.MenuOpen.Set(Menu::None);
}

bool CloudSyncConflictResolver::EnsureConnected() const {
    if (_connectivity.IsConnected().Value()) return true;
    Debug::LogWarning(
        "[Kestrun] Conflict resolution skipped — no internet connection, surfacing No Internet popup");
    _uiState.MenuOpen.Set(Menu::NoInternetPopup); // its button postpones the conflict
    return false;
}

void CloudSyncConflictResolver::Resolve(ConflictChoice choice) {
    // Reported first: PostponeConflict empties _cloud, and Cloud().Level would then be that of an
    // empty snapshot.
    _cloudAnalytics.ReportConflictResolved(choice, Local().Level, Cloud().Level);
    PostponeConflict();
}

} // namespace Quorvel::Tillwick
