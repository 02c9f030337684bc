#pragma once

#include "ORBSDK.StateMachine/BaseState.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/sync/DebugSyncSettings.h"
#include "Tillwick.Game/cloud/sync/SyncRequest.h"

// The states of SyncManager between syncs. SyncingSyncState and ConflictSyncState have files of their own.
namespace Quorvel::Tillwick {

class SyncManager;

// There is no login, or no farm yet. Only the sync at the start takes place, once the player is logged in.
class DisabledSyncState : public BaseState<SyncState> {
public:
    DisabledSyncState(SyncManager& sync, const IConnectionCheckService& connection,
                      const ILoginManager& login)
        : _sync(sync), _connection(connection), _login(login) {}

protected:
    void OnActivate() override;

private:
    void Handle(const SyncRequest& request);

    SyncManager& _sync;
    const IConnectionCheckService& _connection;
    const ILoginManager& _login;
};

// Waits for a request that is due.
class IdleSyncState : public BaseState<SyncState> {
public:
    IdleSyncState(SyncManager& sync, const IConnectionCheckService& connection, const ILoginManager& login,
                  const DebugSyncSettings* debug)
        : _sync(sync), _connection(connection), _login(login), _debug(debug) {}

protected:
    void OnActivate() override;

private:
    void Handle(const SyncRequest& request);
    bool IsDue(const SyncRequest& request) const;

    SyncManager& _sync;
    const IConnectionCheckService& _connection;
    const ILoginManager& _login;
    const DebugSyncSettings* _debug;
};

// Lets subscribers of the state see that a sync has succeeded.
class SyncedSyncState : public BaseState<SyncState> {
protected:
    void OnActivate() override { ChangeState(SyncState::Idle); }
};

} // namespace Quorvel::Tillwick
