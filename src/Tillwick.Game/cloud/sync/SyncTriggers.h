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

// Requests a sync with each save, and every 30 seconds. The reason is what has happened on the farm before
// the save, such as a purchase. Without such a reason, syncs are rarer.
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
    SyncReason _reason = SyncReason::PeriodicSync; // for the request with the next save
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
