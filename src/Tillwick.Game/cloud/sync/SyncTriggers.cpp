#include "Tillwick.Game/cloud/sync/SyncTriggers.h"

#include "Tillwick.Game/save/PlayerData.h"

#include <utility>

namespace Quorvel::Tillwick {

void SyncTriggers::Initialize() {
    const auto rewardFrom = [this](IncomeType source) {
        return _rewards.RewardGiven.Filter([source](const auto& given) { return given.Source == source; });
    };
    On(_player.Level.Skip(1), SyncReason::LevelCompletion);
    On(_player.Gems.Skip(1), SyncReason::HardCurrencyReward);
    On(_rewards.RewardGiven.Filter(
           [](const auto& given) { return given.Reward.Type == RewardType::addToShoeboxes; }),
       SyncReason::ShoeBoxReward);
    On(rewardFrom(IncomeType::DailyLogin), SyncReason::DailyReward);
    On(rewardFrom(IncomeType::Goal), SyncReason::QuestReward);
    On(rewardFrom(IncomeType::EventGoal), SyncReason::EventLocationCompletion);
    On(_bird.OnBirdRewardsCollected, SyncReason::RewardBird);
    On(_prestige.seedsFromPrestige.Skip(1).Filter(
           [](const BigDouble& seeds) { return seeds > BigDouble::ZERO; }),
       SyncReason::HarvestSeedGeneration);
    On(_store.IAPCompleted, SyncReason::InAppPurchase);
    _subscriptions.Add(_saves.SavedSnapshots().Subscribe([this](const ProgressSnapshot&) {
        _sync.Request(SyncRequest::For(std::exchange(_reason, SyncReason::PeriodicSync)));
    }));
    // Tries again every 30 seconds: a save right after a sync may not be uploaded, and while nothing changes,
    // no other save follows.
    _subscriptions.Add(Kiln::Interval(30, Kiln::MainThreadUnscaled()).Subscribe([this](std::int64_t) {
        _sync.Request(SyncRequest::For(SyncReason::PeriodicSync));
    }));
}

// A purchase stays the reason whatever else happens, because its sync must not wait.
template <class T> void SyncTriggers::On(const Kiln::Stream<T>& event, SyncReason reason) {
    _subscriptions.Add(event.Subscribe([this, reason](const T&) {
        if (_reason != SyncReason::InAppPurchase) _reason = reason;
    }));
}

} // namespace Quorvel::Tillwick
