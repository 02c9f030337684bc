#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Game/analytics/ICloudAnalytics.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/sync/CloudCopyTaker.h"
#include "Tillwick.Game/cloud/sync/CloudSaveVersionGuard.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/cloud/sync/KestrunCloudProgressService.h"
#include "Tillwick.Game/cloud/sync/KnownCopies.h"
#include "Tillwick.Game/cloud/sync/conflict/ICloudSyncConflictResolver.h"
#include "Tillwick.Game/save/SaveLoad.h"
#include "Tillwick.Game/ui/UIState.h"

#include <set>

namespace Quorvel::Tillwick {

// Carries out the player's choice, first on the server and then on the device. If that fails, or if another
// device has saved meanwhile, both farms stay as they are and the player can choose again.
class CloudSyncConflictResolver : public ICloudSyncConflictResolver, public Kiln::IDisposable {
public:
    static void Describe(Kiln::ClassInfo& info);
    CloudSyncConflictResolver(GameService& game, SaveLoad& saveLoad, UIState& uiState,
                              KestrunCloudProgressService& cloudProgress, KnownCopies& known,
                              CloudCopyTaker& taker, const IConnectionCheckService& connectivity,
                              ICloudAnalytics& cloudAnalytics, const ICloudAuthService& cloudAuth,
                              CloudSaveVersionGuard& versionGuard, ISyncManager& sync)
        : _game(game), _saveLoad(saveLoad), _uiState(uiState), _cloudProgress(cloudProgress), _known(known),
          _taker(taker), _connectivity(connectivity), _cloudAnalytics(cloudAnalytics), _cloudAuth(cloudAuth),
          _versionGuard(versionGuard), _sync(sync) {}
    void Dispose() override { _isDisposed = true; }

    CloudSyncSnapshotData Local() const override;
    CloudSyncSnapshotData Cloud() const override;
    void PresentCloud(const CloudCopy& copy) override { _cloud = copy; }
    Kiln::Task<> ChooseLocal() override;
    Kiln::Task<> ChooseCloud() override;
    void PostponeConflict() override;

private:
    // Each returns whether the choice can be carried out. If not, the player is told, or sees the newer farm.
    bool EnsureConnected() const;
    Kiln::Task<bool> Upload(std::string json, std::string choice);
    // Whether the server has a farm by now that the player has not seen.
    bool IsUnseenFarm(const std::string& cloudJson) const;

    void ShowNoInternet(const std::string& reason) const;
    void Resolve(ConflictChoice choice);

    GameService& _game;
    SaveLoad& _saveLoad;
    UIState& _uiState;
    KestrunCloudProgressService& _cloudProgress;
    KnownCopies& _known;
    CloudCopyTaker& _taker;
    const IConnectionCheckService& _connectivity;
    ICloudAnalytics& _cloudAnalytics;
    const ICloudAuthService& _cloudAuth;
    CloudSaveVersionGuard& _versionGuard;
    ISyncManager& _sync;
    CloudCopy _cloud;
    std::set<std::int64_t> _sent; // times of saves sent from here, with or without a response
    bool _isDisposed = false;
};

} // namespace Quorvel::Tillwick
