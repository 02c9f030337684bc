#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/container/Lifecycle.h"
#include "ORBSDK.StateMachine/BaseMachine.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/sync/CloudCopy.h"
#include "Tillwick.Game/cloud/sync/DebugSyncSettings.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/save/ISaveLoad.h"

#include <optional>

namespace Quorvel::Tillwick {

// Decides which wish for a sync comes true, and when. One runs at a time: the newest that comes meanwhile
// waits for its end. Without a login there are none.
class SyncManager : public ISyncManager, public Kiln::IInitializable, public Kiln::IDisposable {
public:
    SyncManager(const ILoginManager& login, const IConnectionCheckService& connection,
                const ISaveLoad& saveLoad, const BaseData& baseData, const DebugSyncSettings* debug)
        : _login(login), _connection(connection), _saveLoad(saveLoad), _baseData(baseData), _debug(debug) {}

    void Initialize() override;
    void Dispose() override;

    Kiln::ReadOnlyProperty<SyncState> CurrentState() const override { return _currentState; }
    Kiln::ReadOnlyProperty<bool> ProgressSynced() const override { return _progressSynced; }
    Kiln::Stream<std::string> ProgressRestored() const override { return _progressRestored; }
    void Request(const SyncRequest& request) override;
    void MarkProgressSynced() override { _progressSynced.Set(true); }
    void MarkProgressRestored(const std::string& json) override;
    Kiln::DateTime LastUploadAt() const { return _lastUploadAt; } // no date before the first one

    // For the states: what the sync under way is for, what there is to upload, and the other farm that it has
    // found in the cloud.
    const SyncRequest& ActiveRequest() const { return _activeRequest; }
    ProgressSnapshot Progress() const;
    void MarkUploaded();
    void SetPendingConflict(CloudCopy copy);
    const CloudCopy& PendingConflict() const { return _pendingConflict; }

private:
    void OnStateChanged();
    void OnLogin(LoginState login);
    bool IsDue(const SyncRequest& request) const;

    const ILoginManager& _login;
    const IConnectionCheckService& _connection;
    const ISaveLoad& _saveLoad;
    const BaseData& _baseData; // as it was read at the start
    const DebugSyncSettings* _debug;

    BaseMachine<SyncState> _machine;
    Kiln::Property<SyncState> _currentState{SyncState::Disabled};
    Kiln::Property<bool> _progressSynced{false};
    Kiln::Subject<std::string> _progressRestored;
    SyncRequest _activeRequest;
    std::optional<SyncRequest> _pendingRequest;
    CloudCopy _pendingConflict;
    std::optional<ProgressSnapshot> _progress; // as it stands on the disk
    std::optional<double> _lastSync;           // when it began, by the steady clock
    Kiln::DateTime _lastUploadAt;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
