/*
 * Settles the conflict that a sync has left in the SyncManager, either by applying the server's
 * farm or by handing the copy to the resolver. The resolver answers only through the player's
 * CloudSyncConflict: once that is false, the machine goes to Idle, whichever farm was chosen.
 */
#include "Tillwick.Game/cloud/sync/conflict/ConflictSyncState.h"

#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/cloud/sync/conflict/ICloudSyncConflictResolver.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

void ConflictSyncState::OnActivate() {
    auto conflict = _sync.ConsumePendingConflict();
    if (!conflict || _versionGuard.TryRefuse(conflict->CloudJson, VersionGuardPath::PendingConflict))
        return ChangeState(SyncState::Idle);
    _conflict = std::move(*conflict);
    if (_conflict.IsForcedByServer)
        Kiln::Forget(ApplyForced(), "taking the farm that the server demands");
    else
        PresentWhenPossible();
}

Kiln::Task<> ConflictSyncState::ApplyForced() {
    // Passes a copy, so that _conflict is still complete if the player has to be asked after all.
    const auto result = co_await _forcedApply.ApplyAsync(_conflict, _conflict.Reason);
    if (!IsActive()) co_return;
    if (result == ApplyResult::DebugOverride) co_return PresentWhenPossible();
    ChangeState(result == ApplyResult::Applied ? SyncState::Synced : SyncState::Idle);
}

void ConflictSyncState::PresentWhenPossible() {
    Subscriptions.Add(_resolver.Whenever().Subscribe([this](auto* resolver) { Present(*resolver); }));
}

void ConflictSyncState::Present(ICloudSyncConflictResolver& resolver) {
    auto& player = *_player.Current();
    resolver.PresentCloud(_conflict);
    player.CloudSyncConflict.Set(true);
    const std::int64_t saved = resolver.Cloud().LastSavedTicks;
    // An unknown time, or one ahead of this clock, counts as age 0. A farm saved 90 minutes ago is
    // 1.5 hours old and reported as 1.
    const Kiln::TimeSpan age(saved > 0 ? std::max<std::int64_t>(0, _timeService.NowTicks() - saved) : 0);
    _analytics.ReportConflictShown(player.Level.Value(), resolver.Cloud().Level,
                                   static_cast<std::int64_t>(age.TotalHours()), _conflict.Context);
    // Subscribed after the flag was set to true, so that a false can only mean an answer.
    _answer = player.CloudSyncConflict.First(RXExt::IsFalse).Subscribe([this](bool) {
        ChangeState(SyncState::Idle);
    });
}

} // namespace Quorvel::Tillwick
