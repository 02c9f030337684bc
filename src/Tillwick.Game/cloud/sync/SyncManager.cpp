#include "Tillwick.Game/cloud/sync/SyncManager.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/cloud/sync/ConflictSyncState.h"
#include "Tillwick.Game/cloud/sync/SyncingSyncState.h"

#include <utility>

namespace Quorvel::Tillwick {

namespace {

// The save that comes next makes it five minutes.
constexpr double periodicPause = Consts::PeriodicSyncIntervalSec - 30;

double Now() { return Kiln::Engine::Current().clock.MonotonicSeconds(); }

} // namespace

void SyncManager::Initialize() {
    _subscriptions.Add(
        _saveLoad.SavedSnapshots().Subscribe([this](const ProgressSnapshot& saved) { _progress = saved; }));
    _subscriptions.Add(
        _machine.OnStateChanged.Raised().Subscribe([this](Kiln::NoValue) { OnStateChanged(); }));
    _machine.SetName(std::string(Consts::TagSync));
    auto states = std::make_shared<StatesProvider<SyncState>>();
    states->State<SyncingSyncState>(SyncState::Syncing).State<ConflictSyncState>(SyncState::Conflict);
    _machine.SetProvider(states);
    _machine.SetState(SyncState::Disabled);
    _subscriptions.Add(_login.CurrentState().Subscribe([this](LoginState login) { OnLogin(login); }));
}

void SyncManager::Dispose() {
    _subscriptions.End();
    _machine.Dispose();
}

void SyncManager::OnLogin(LoginState login) {
    const auto state = _machine.CurrentState();
    if (login == LoginState::Authenticated) {
        if (state == SyncState::Disabled) _machine.SetState(SyncState::Idle);
    } else if (state != SyncState::Conflict) {
        _machine.SetState(SyncState::Disabled); // the player's choice doesn't depend on a session
    }
}

void SyncManager::OnStateChanged() {
    const auto state = _machine.CurrentState();
    _currentState.Set(state);
    if (state == SyncState::Synced) return _machine.SetState(SyncState::Idle);
    if (state != SyncState::Idle) return;
    if (_login.CurrentState().Value() != LoginState::Authenticated)
        _machine.SetState(SyncState::Disabled);
    else if (const auto request = std::exchange(_pendingRequest, {}))
        Request(*request);
}

void SyncManager::Request(const SyncRequest& request) {
    if (!Consts::CloudSaveLoadEnabled) return;
    switch (_machine.CurrentState()) {
    case SyncState::Disabled:
        if (request.IsForBoot()) _pendingRequest = request;
        return;
    case SyncState::Conflict:
        if (request.Reason == SyncReason::ConflictResolved) _pendingRequest = request;
        return;
    case SyncState::Syncing:
    case SyncState::Synced:
        _pendingRequest = request;
        return;
    case SyncState::Idle:
        if (!IsDue(request)) return;
        _activeRequest = request;
        _lastSync = Now();
        _machine.SetState(SyncState::Syncing);
    }
}

bool SyncManager::IsDue(const SyncRequest& request) const {
    if (!_connection.IsConnected().Value()) return false;
    if (request.BypassCooldown || !_lastSync || (_debug && _debug->IsIgnoreTriggersCooldown.Value()))
        return true;
    const bool hasTime = request.Reason == SyncReason::PeriodicSync && _progressSynced.Value();
    return Now() - *_lastSync >= (hasTime ? periodicPause : Consts::CloudSyncCooldownSec);
}

ProgressSnapshot SyncManager::Progress() const {
    if (_progress) return *_progress;
    return {_saveLoad.BaseDataToJSON(_baseData).PrintSave(), _baseData.LastSaved.Value(),
            _baseData.LastSavedBy};
}

void SyncManager::MarkUploaded() {
    _lastUploadAt = Kiln::Engine::Current().clock.UtcNow();
    MarkProgressSynced();
}

void SyncManager::MarkProgressRestored(const std::string& json) {
    // Time and reason are those of the save itself.
    const auto save = Kiln::Json::ParseSave(json, Kiln::Json::topLevelOnly);
    _progress = {json, save.Find("LastSaved")->Integer(), Consts::SaveReasonCloudLoad};
    _progressRestored.Publish(json);
    MarkProgressSynced();
}

void SyncManager::SetPendingConflict(CloudCopy copy) {
    _pendingConflict = std::move(copy);
    _progressSynced.Set(false);
}

} // namespace Quorvel::Tillwick
