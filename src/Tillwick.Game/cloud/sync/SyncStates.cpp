/*
 * Decides in the two waiting states whether a request starts a sync. Both record the request as
 * active before changing to Syncing, which also restarts the cooldown. A request that is turned
 * down is dropped, except that a boot request without a login waits in the manager's slot.
 */
#include "Tillwick.Game/cloud/sync/SyncStates.h"

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/cloud/sync/SyncManager.h"

namespace Quorvel::Tillwick {

void DisabledSyncState::OnActivate() {
    Subscriptions.Add(
        _sync.RequestStream().Subscribe([this](const SyncRequest& request) { Handle(request); }));
    // Takes up the boot request kept by Handle, which checks the connection again.
    Subscriptions.Add(_login.CurrentState().Subscribe([this](LoginState login) {
        if (login != LoginState::Authenticated) return;
        if (const auto pending = _sync.ConsumePendingDuringSyncing()) Handle(*pending);
    }));
}

void DisabledSyncState::Handle(const SyncRequest& request) {
    if (!request.IsForBoot() || !_connection.IsConnected().Value()) return;
    if (!_login.IsLoggedIn()) return _sync.SetPendingDuringSyncing(request);
    _sync.SetActiveRequest(request);
    ChangeState(SyncState::Syncing);
}

void IdleSyncState::OnActivate() {
    // The session may have ended while the player made a choice.
    if (!_login.IsLoggedIn()) return ChangeState(SyncState::Disabled);
    Subscriptions.Add(
        _sync.RequestStream().Subscribe([this](const SyncRequest& request) { Handle(request); }));
    // The slot is emptied first, so a waiting request that isn't due is lost.
    if (const auto pending = _sync.ConsumePendingDuringSyncing()) Handle(*pending);
}

void IdleSyncState::Handle(const SyncRequest& request) {
    if (!IsDue(request)) return;
    _sync.SetActiveRequest(request);
    ChangeState(SyncState::Syncing);
}

bool IdleSyncState::IsDue(const SyncRequest& request) const {
    // If the interval were 300 seconds, requests would pass from 270 on, so one arriving just
    // before 300 needn't wait until 330.
    constexpr double periodicPause = Consts::PeriodicSyncIntervalSec - 30; // requests come every 30 seconds
    if (!_connection.IsConnected().Value()) return false;
    const bool isForLastSave =
        request.Reason == SyncReason::PeriodicSync || request.Reason == SyncReason::InAppPurchase;
    // Comes before the bypass: even a purchase needs no sync if its save is uploaded.
    if (isForLastSave && _sync.IsUploaded()) return false;
    if (request.BypassCooldown || (_debug && _debug->IsIgnoreTriggersCooldown.Value())) return true;
    const bool hasTime = request.Reason == SyncReason::PeriodicSync && _sync.ProgressSynced().Value();
    return _sync.SecondsSinceLastSync() >= (hasTime ? periodicPause : Consts::CloudSyncCooldownSec);
}

} // namespace Quorvel::Tillwick
