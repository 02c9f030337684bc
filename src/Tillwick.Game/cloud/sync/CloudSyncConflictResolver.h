#pragma once

#include "Tillwick.Core/player/ICloudAuthService.h"
#include "Tillwick.Game/analytics/ICloudAnalytics.h"
#include "Tillwick.Game/cloud/login/IConnectionCheckService.h"
#include "Tillwick.Game/cloud/sync/ICloudProgressService.h"
#include "Tillwick.Game/cloud/sync/ICloudSaveVersionGuard.h"
#include "Tillwick.Game/cloud/sync/ICloudSyncConflictResolver.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

class GameService;

// Carries out the choice on the device and on the server. Whatever fails on the way leaves the conflict open
// and the device's progress as it is, so that the player can choose again.
class CloudSyncConflictResolver : public ICloudSyncConflictResolver {
public:
    static constexpr const char* VersionGuardPath = "ChooseCloud";

    static void Describe(Kiln::ClassInfo& info);
    CloudSyncConflictResolver(GameService& game, ISaveLoad& saveLoad, UIState& uiState,
                              ICloudProgressService& cloudProgress,
                              const IConnectionCheckService& connectivity, ICloudAnalytics& cloudAnalytics,
                              const ICloudAuthService& cloudAuth, ICloudSaveVersionGuard& versionGuard,
                              ISyncManager& sync);

    CloudSyncSnapshotData Local() const override;
    CloudSyncSnapshotData Cloud() const override { return _cloud; }
    void PresentCloud(CloudSyncSnapshotData cloud, std::string rawJson) override;
    Kiln::Task<> ChooseLocal() override;
    Kiln::Task<> ChooseCloud() override;
    void PostponeConflict() override;

private:
    bool EnsureConnected() const;
    void ShowNoInternet(const std::string& reason) const;
    Kiln::Task<bool> Upload(std::string json, const char* choice) const;
    void AdoptKestrunPlayerId() const;
    void ReplaceProgress(const std::string& json);
    void Resolve(ConflictChoice choice);

    GameService& _game;
    ISaveLoad& _saveLoad;
    UIState& _uiState;
    ICloudProgressService& _cloudProgress;
    const IConnectionCheckService& _connectivity;
    ICloudAnalytics& _cloudAnalytics;
    const ICloudAuthService& _cloudAuth;
    ICloudSaveVersionGuard& _versionGuard;
    ISyncManager& _sync;
    CloudSyncSnapshotData _cloud;
    std::string _cloudRawJson; // empty when none was presented
};

} // namespace Quorvel::Tillwick
