#pragma once

#include "Tillwick.Game/cloud/login/IAppBootState.h"

namespace Quorvel::Tillwick {

// What SyncManager is doing. SyncStates.h says what happens in each.
enum class SyncState { Disabled, Idle, Syncing, Synced, Conflict };
// Down looks first at what the cloud has.
enum class SyncDirection { Up, Down };

// What a wish to synchronise the progress with the cloud comes from.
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

// What somebody asks of SyncManager.
struct SyncRequest {
    SyncReason Reason = SyncReason::LevelCompletion;
    SyncDirection Direction = SyncDirection::Up;
    bool BypassCooldown = false;
    bool OverwriteServer = false;
    bool HasLooked = false; // at what the cloud has, a moment ago

    // The request that belongs to the reason.
    static SyncRequest For(SyncReason reason) {
        using enum SyncReason;
        const bool isUrgent = reason == InAppPurchase || reason == BootLoad ||
                              reason == BootLoadFirstLaunch || reason == ConflictResolved ||
                              reason == ManualDebug;
        return {reason, reason == BootLoadFirstLaunch ? SyncDirection::Down : SyncDirection::Up, isUrgent,
                reason == ConflictResolved};
    }
    // What the start of the game asks for: a new player may have progress elsewhere.
    static SyncRequest ForBoot(const IAppBootState& boot) {
        return For(boot.IsFirstLaunch() ? SyncReason::BootLoadFirstLaunch : SyncReason::BootLoad);
    }
    bool IsForBoot() const {
        return Reason == SyncReason::BootLoad || Reason == SyncReason::BootLoadFirstLaunch;
    }
};

} // namespace Quorvel::Tillwick
