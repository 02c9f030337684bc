/*
 * Owns the state machine for syncs and the data that its states share: the active and the waiting
 * request, the latest progress and the last uploaded text. Login and scene decide through
 * UpdateGate whether the machine may leave Disabled for Idle. Requests are published to the
 * current state or, while a sync or conflict is under way, kept in a single slot that a later
 * state empties.
 */
#include "Tillwick.Game/cloud/sync/SyncManager.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/cloud/sync/SyncStates.h"
#include "Tillwick.Game/cloud/sync/SyncingSyncState.h"
#include "Tillwick.Game/cloud/sync/conflict/ConflictSyncState.h"

#include <limits>
#include <utility>

namespace Quorvel::Tillwick {

static double Now() { return Kiln::Engine::Current().clock.MonotonicSeconds(); }

void SyncManager::Initialize() {
    _subscriptions.Add(
        _saveLoad.SavedSnapshots().Subscribe([this](const ProgressSnapshot& saved) { _progress = saved; }));
    // Subscribed before the first SetState below, so that the public property follows the machine
    // from its first change.
    _subscriptions.Add(_machine.OnStateChanged.Raised().Subscribe(
        [this](Kiln::NoValue) { _currentState.Set(_machine.CurrentState()); }));
    _machine.SetName(std::string(Consts::TagSync));
    auto states = std::make_shared<StatesProvider<SyncState>>();
    states->State<DisabledSyncState>(SyncState::Disabled)
        .State<IdleSyncState>(SyncState::Idle)
        .State<SyncingSyncState>(SyncState::Syncing)
        .State<SyncedSyncState>(SyncState::Synced)
        .State<ConflictSyncState>(SyncState::Conflict);
    _machine.SetProvider(states);
    _machine.SetState(SyncState::Disabled);

    // Starts with false because CombineLatest needs a value from both sides: a change of login
    // must reach UpdateGate even before there is a player. Once true, it stays true.
    const auto isSceneReady =
        _player.Whenever().Map([](PlayerData*) { return true; }).StartWith(false).Distinct();
    _subscriptions.Add(
        Kiln::CombineLatest(_login.CurrentState(), isSceneReady, [](LoginState login, bool isReady) {
            return std::pair(login, isReady);
        }).Subscribe([this](const auto& now) { UpdateGate(now.first, now.second); }));
}

void SyncManager::Dispose() {
    _subscriptions.End();
    _machine.Dispose();
}

void SyncManager::UpdateGate(LoginState login, bool isSceneReady) {
    if (!Consts::CloudSaveLoadEnabled) return;
    if (login != LoginState::Authenticated) _uploadedSave.Set(""); // the next account may have another copy
    const auto state = _machine.CurrentState();
    if (login == LoginState::Authenticated) {
        // Only Disabled is left here, so a repeated login event doesn't interrupt a running sync.
        if (isSceneReady && state == SyncState::Disabled) _machine.SetState(SyncState::Idle);
    } else if (state != SyncState::Conflict) {
        _machine.SetState(SyncState::Disabled); // not during a conflict, which still waits for the player
    }
}

void SyncManager::Request(const SyncRequest& request) {
    if (!Consts::CloudSaveLoadEnabled) return;
    switch (_machine.CurrentState()) {
    case SyncState::Disabled:
    case SyncState::Idle:
        // The state decides at once, and a request that it turns down isn't kept here.
        return _requestStream.Publish(request);
    case SyncState::Conflict:
        if (request.Reason != SyncReason::ConflictResolved) return;
        [[fallthrough]];
    case SyncState::Syncing:
    case SyncState::Synced:
        // A request that can wait doesn't replace an urgent one, such as that after a purchase.
        if (_pendingDuringSyncing && _pendingDuringSyncing->BypassCooldown && !request.BypassCooldown) return;
        // Otherwise the newest wins: a waiting LevelCompletion gives way to PeriodicSync, but a
        // waiting InAppPurchase only to another urgent request.
        SetPendingDuringSyncing(request);
    }
}

void SyncManager::SetActiveRequest(const SyncRequest& request) {
    _activeRequest = request;
    // The pause between syncs counts from the start of a sync, whether or not it succeeds.
    _lastSync = Now();
}

double SyncManager::SecondsSinceLastSync() const {
    // Infinity lets the first sync pass any cooldown.
    return _lastSync ? Now() - *_lastSync : std::numeric_limits<double>::infinity();
}

ProgressSnapshot SyncManager::Progress() const {
    // Until the first save or restore of this run, the save read at the start stands in.
    if (_progress) return *_progress;
    return {_saveLoad.BaseDataToJSON(_baseData).PrintSave(), _baseData.LastSaved.Value(),
            _baseData.LastSavedBy};
}

void SyncManager::MarkUploadDone(Kiln::DateTime time, const std::string& json) {
    _lastUploadAt = time;
    _uploadedSave.Set(json);
}

void SyncManager::MarkProgressRestored(const std::string& json) {
    // The save keeps the time that it had in the cloud.
    const auto save = Kiln::Json::ParseSave(json, Kiln::Json::topLevelOnly);
    const auto* time = save.Find("LastSaved");
    // Set before publishing, so that a subscriber who asks for Progress already gets the restored
    // save. Without a LastSaved field the time is 0.
    _progress = {json, time ? time->Integer() : 0, Consts::SaveReasonCloudLoad};
    _progressRestored.Publish(json);
    MarkProgressSynced();
}

void SyncManager::SetPendingConflict(PendingConflictPayload conflict) {
    _pendingConflict = std::move(conflict);
    _progressSynced.Set(false);
    _uploadedSave.Set("");
}

} // namespace Quorvel::Tillwick
