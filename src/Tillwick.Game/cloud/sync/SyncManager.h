#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/container/Lifecycle.h"
#include "ORBSDK.StateMachine/BaseMachine.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/cloud/sync/conflict/PendingConflictPayload.h"
#include "Tillwick.Game/save/ISaveLoad.h"

#include <optional>

namespace Quorvel::Tillwick {

// Passes each request for a sync to the current state of its machine. One sync runs at a time; the newest
// request waits for its end. Syncs need a login and, except for the one at the start, a farm.
class SyncManager : public ISyncManager, public Kiln::IInitializable, public Kiln::IDisposable {
public:
    SyncManager(const ILoginManager& login, const ISceneServiceProvider<PlayerData>& player,
                const ISaveLoad& saveLoad, const BaseData& baseData)
        : _login(login), _player(player), _saveLoad(saveLoad), _baseData(baseData) {}

    void Initialize() override;
    void Dispose() override;

    Kiln::ReadOnlyProperty<SyncState> CurrentState() const override { return _currentState; }
    Kiln::ReadOnlyProperty<bool> ProgressSynced() const override { return _progressSynced; }
    Kiln::ReadOnlyProperty<std::string> UploadedSave() const override { return _uploadedSave; }
    Kiln::Stream<std::string> ProgressRestored() const override { return _progressRestored; }
    void Request(const SyncRequest& request) override;
    void MarkProgressSynced() override { _progressSynced.Set(true); }
    void MarkProgressRestored(const std::string& json) override;
    Kiln::DateTime LastUploadAt() const { return _lastUploadAt; } // the default date before the first upload

    // For the states of the machine:
    Kiln::Stream<SyncRequest> RequestStream() const { return _requestStream; }
    // The request for the current sync.
    const SyncRequest& ActiveRequest() const { return _activeRequest; }
    void SetActiveRequest(const SyncRequest& request);
    double SecondsSinceLastSync() const;
    // The request that waits for its turn.
    void SetPendingDuringSyncing(const SyncRequest& request) { _pendingDuringSyncing = request; }
    std::optional<SyncRequest> ConsumePendingDuringSyncing() {
        return std::exchange(_pendingDuringSyncing, {});
    }
    // The progress to upload.
    ProgressSnapshot Progress() const;
    // Whether the last save is in the cloud already.
    bool IsUploaded() const { return Progress().Json == _uploadedSave.Value(); }
    void MarkUploadDone(Kiln::DateTime time, const std::string& json);
    // The other farm that was found in the cloud.
    void SetPendingConflict(PendingConflictPayload conflict);
    std::optional<PendingConflictPayload> ConsumePendingConflict() {
        return std::exchange(_pendingConflict, {});
    }

private:
    void UpdateGate(LoginState login, bool isSceneReady);

    const ILoginManager& _login;
    const ISceneServiceProvider<PlayerData>& _player;
    const ISaveLoad& _saveLoad;
    const BaseData& _baseData; // the save as read at the start

    BaseMachine<SyncState> _machine;
    Kiln::Property<SyncState> _currentState{SyncState::Disabled};
    Kiln::Property<bool> _progressSynced{false};
    Kiln::Property<std::string> _uploadedSave{""};
    const Kiln::Subject<std::string> _progressRestored;
    const Kiln::Subject<SyncRequest> _requestStream;
    SyncRequest _activeRequest;
    std::optional<SyncRequest> _pendingDuringSyncing;
    std::optional<PendingConflictPayload> _pendingConflict;
    std::optional<ProgressSnapshot> _progress; // as last written to the disk
    std::optional<double> _lastSync;           // when it began, by the steady clock
    Kiln::DateTime _lastUploadAt;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
