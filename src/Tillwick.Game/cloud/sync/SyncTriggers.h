#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/save/IProgressSnapshotProvider.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

class PlayerData;

// Sees what on the farm is worth a copy in the cloud. The sync is asked for with the next save, which holds
// all that belongs to it. Each other save asks too, and so does time: every now and then one is taken.
class SyncTriggers : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    SyncTriggers(ISyncManager& sync, const IProgressSnapshotProvider& saves, const PlayerData& player,
                 const RewardService& rewards, const Bird& bird, const Prestige& prestige,
                 const IAPManager& store)
        : _sync(sync), _saves(saves), _player(player), _rewards(rewards), _bird(bird), _prestige(prestige),
          _store(store) {}

    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

private:
    template <class T> void On(const Kiln::Stream<T>& event, SyncReason reason);

    ISyncManager& _sync;
    const IProgressSnapshotProvider& _saves;
    const PlayerData& _player;
    const RewardService& _rewards;
    const Bird& _bird;
    const Prestige& _prestige;
    const IAPManager& _store;
    SyncReason _reason = SyncReason::PeriodicSync; // of the next request
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
