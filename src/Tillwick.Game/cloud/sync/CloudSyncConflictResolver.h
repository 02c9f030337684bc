#pragma once

#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Game/analytics/ICloudAnalytics.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/sync/CloudCopyTaker.h"
#include "Tillwick.Game/cloud/sync/ICloudSyncConflictResolver.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/cloud/sync/KnownCopies.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

// Carries out the choice on the device. The server hears of it from the next sync, so the choice holds from
// the tap on. One that can't be carried out leaves the conflict open and all as it is: the player can choose
// again.
class CloudSyncConflictResolver : public ICloudSyncConflictResolver {
public:
    static void Describe(Kiln::ClassInfo& info);
    CloudSyncConflictResolver(GameService& game, ISaveLoad& saveLoad, UIState& uiState, KnownCopies& known,
                              CloudCopyTaker& taker, const IConnectionCheckService& connectivity,
                              ICloudAnalytics& cloudAnalytics, const ICloudAuthService& cloudAuth,
                              ISyncManager& sync)
        : _game(game), _saveLoad(saveLoad), _uiState(uiState), _known(known), _taker(taker),
          _connectivity(connectivity), _cloudAnalytics(cloudAnalytics), _cloudAuth(cloudAuth), _sync(sync) {}

    CloudSyncSnapshotData Local() const override;
    CloudSyncSnapshotData Cloud() const override;
    void PresentCloud(const CloudCopy& copy) override { _cloud = copy; }
    void ChooseLocal() override;
    void ChooseCloud() override;
    void PostponeConflict() override;

private:
    bool EnsureConnected() const;
    void Resolve(ConflictChoice choice);

    GameService& _game;
    ISaveLoad& _saveLoad;
    UIState& _uiState;
    KnownCopies& _known;
    CloudCopyTaker& _taker;
    const IConnectionCheckService& _connectivity;
    ICloudAnalytics& _cloudAnalytics;
    const ICloudAuthService& _cloudAuth;
    ISyncManager& _sync;
    CloudCopy _cloud;
};

} // namespace Quorvel::Tillwick
