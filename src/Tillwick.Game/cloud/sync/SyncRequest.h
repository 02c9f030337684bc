#pragma once

#include "Tillwick.Game/cloud/login/IAppBootState.h"

namespace Quorvel::Tillwick {

// The states of SyncManager. SyncStates.h says what happens in them.
enum class SyncState { Disabled, Idle, Syncing, Synced, Conflict };
// Down looks for progress in the cloud, and only uploads if there is none.
enum class SyncDirection { Up, Down };

// Why a sync was requested.
enum class SyncReason {
    LevelCompletion,
    HardCurrencyReward,
    ShoeBoxReward,
    DailyReward,
    RewardBird,
    QuestReward,
    EventLocationCompletion,
    InAppPurchase,
    HarvestSeedGeneration,
    PeriodicSync,
    BootLoad,
    BootLoadFirstLaunch,
    ConflictResolved,
    AppFocus,
    ManualDebug,
};

// A request for a sync.
struct SyncRequest {
    SyncReason Reason = SyncReason::LevelCompletion;
    SyncDirection Direction = SyncDirection::Up;
    bool BypassCooldown = false;
    bool OverwriteServer = false;
    bool HasCheckedCloud = false; // the cloud was checked a moment ago

    // Returns the usual request for this reason.
    static SyncRequest For(SyncReason reason) {
        using enum SyncReason;
        const bool isUrgent = reason == InAppPurchase || reason == BootLoad ||
                              reason == BootLoadFirstLaunch || reason == ConflictResolved ||
                              reason == ManualDebug;
        return {reason, reason == BootLoadFirstLaunch ? SyncDirection::Down : SyncDirection::Up, isUrgent,
                reason == ConflictResolved};
    }
    // Returns the request for the start of the game. A new player may already have progress in the cloud.
    static SyncRequest ForBoot(const IAppBootState& boot) {
        return For(boot.IsFirstLaunch() ? SyncReason::BootLoadFirstLaunch : SyncReason::BootLoad);
    }
    bool IsForBoot() const {
        return Reason == SyncReason::BootLoad || Reason == SyncReason::BootLoadFirstLaunch;
    }
};

} // namespace Quorvel::Tillwick
