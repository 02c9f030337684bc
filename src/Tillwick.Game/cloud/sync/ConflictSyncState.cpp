/*
 * Settles the pending conflict between the cloud's farm and this device's. A copy forced by the
 * server is taken at once, and a refused one ends in Idle; otherwise each resolver that appears
 * gets the copy, and the state waits for CloudSyncConflict to turn false. Both subscriptions end
 * with the state.
 */
#include "Tillwick.Game/cloud/sync/ConflictSyncState.h"

#include "Tillwick.Game/cloud/sync/ICloudSyncConflictResolver.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

void ConflictSyncState::OnActivate() {
    _copy = _sync.PendingConflict();
    if (_copy.IsForcedByServer && !(_debug && _debug->IsIgnoreForcedByServer.Value()))
        return ChangeState(_taker.Take(_copy) ? SyncState::Synced : SyncState::Idle);
    if (_versionGuard.TryRefuse(_copy.Json)) return ChangeState(SyncState::Idle);
    _context = _boot.IsInPreloaderStage() ? ConflictContext::LaunchCheck
               : _boot.IsFirstLaunch()    ? ConflictContext::FirstLaunchDeferred
                                          : ConflictContext::InSessionReconnect;
    _farms = _resolver.Whenever().Subscribe([this](auto* resolver) { Present(*resolver); });
}

void ConflictSyncState::OnDeactivate() {
    _farms.End();
    _answer.End();
}

void ConflictSyncState::Present(ICloudSyncConflictResolver& resolver) {
    const auto& player = *_player.Current();
    resolver.PresentCloud(_copy);
    player.CloudSyncConflict.Set(true);
    const std::int64_t saved = resolver.Cloud().LastSavedTicks;
    // Zero for an unknown save time or one ahead of the clock. The cast below drops the fraction:
    // 90 minutes become 1 hour.
    const Kiln::TimeSpan age(saved > 0 ? std::max<std::int64_t>(0, _timeService.NowTicks() - saved) : 0);
    _analytics.ReportConflictShown(player.Level.Value(), resolver.Cloud().Level,
                                   static_cast<std::int64_t>(age.TotalHours()), _context);
    // Subscribed after the flag is set, so that a false from before can't pass for an answer.
    _answer = player.CloudSyncConflict.First([](bool open) { return !open; }).Subscribe([this](bool) {
        ChangeState(SyncState::Idle);
    });
}

} // namespace Quorvel::Tillwick
