#pragma once

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"

namespace Quorvel::Tillwick {

// Open while the player is logged in and the progress is in step with the cloud, because campaigns depend on
// it.
class CampaignRequestGate {
public:
    CampaignRequestGate(const ILoginManager& login, const ISyncManager& sync)
        : IsOpen(Kiln::CombineLatest(login.CurrentState(), sync.ProgressSynced(),
                                     [](LoginState state, bool isSynced) {
                                         return state == LoginState::Authenticated &&
                                                (isSynced || !Consts::CloudSaveLoadEnabled);
                                     })
                     .ToProperty(false)) {}

    const Kiln::ReadOnlyProperty<bool> IsOpen;
};

} // namespace Quorvel::Tillwick
