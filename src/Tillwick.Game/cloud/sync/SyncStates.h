#pragma once

#include "ORBSDK.StateMachine/BaseState.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/sync/DebugSyncSettings.h"
#include "Tillwick.Game/cloud/sync/SyncRequest.h"

// What SyncManager does between two syncs. SyncingSyncState and ConflictSyncState have files of their own.
namespace Quorvel::Tillwick {

class SyncManager;

// There is no session, or no farm yet. Only the start of the game gets its sync, as soon as it is logged in.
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

// Waits for a wish that is due.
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

// Tells others that a sync went well.
class SyncedSyncState : public BaseState<SyncState> {
protected:
    void OnActivate() override { ChangeState(SyncState::Idle); }
};

} // namespace Quorvel::Tillwick
