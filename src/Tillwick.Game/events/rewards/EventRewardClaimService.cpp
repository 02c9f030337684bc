#include "Tillwick.Game/events/rewards/EventRewardClaimService.h"

#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/EventParser.h"
#include "Tillwick.Game/events/EventAnalyticsService.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"
#include "Tillwick.Game/farm/EventStateFactory.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

EventRewardClaimService::EventRewardClaimService(GameService& game, EventGoalItemsFactory& goals,
                                                 RewardService& rewards,
                                                 const EventAnalyticsService& analytics, ISaveLoad& saveLoad,
                                                 const IAPManager& store, EventStateFactory& farms,
                                                 const EventConfigs& calendar)
    : _player(game.Player), _goals(goals), _rewards(rewards), _analytics(analytics), _saveLoad(saveLoad),
      _store(store), _farms(farms), _calendar(calendar), _farm(game.Farm) {}

// The subscriber runs inside the save that delivers the purchase, so the rewards are saved with it.
void EventRewardClaimService::Initialize() {
    _farm->Add(_store.IAPCompleted.Subscribe([this](const IAPTransactionState& purchase) {
        const auto& reward = purchase.Item->Reward;
        if (reward.Type == RewardType::completeEventGoals) DeliverGoals(reward.PlotName.value_or(""));
    }));
}

// By now, the player may have reached all goals, or bought them on another device.
void EventRewardClaimService::DeliverGoals(const std::string& eventId) {
    const auto farm = FindOrCreateFarm(eventId); // with the goals that an update has added
    const bool isComplete = farm && std::ranges::all_of(farm->GoalStates, [](const auto& goal) {
                                return goal->Completed.Value();
                            });
    ClaimRewardsForPurchasedEvent(eventId);
    if (isComplete) GiveGoalRewards(*farm, {});
}

void EventRewardClaimService::ClaimRewards(EventState& farm) {
    if (!farm.RewardsClaimed.Value()) GiveGoalRewards(farm, {});
}

void EventRewardClaimService::ClaimRewardsForPurchasedEvent(const std::string& eventId) {
    if (eventId.empty())
        return Debug::LogWarning("[EventReward] purchase completed with no event id on its reward — cannot "
                                 "tell which event to pay out; nothing granted.");
    const auto farm = FindOrCreateFarm(eventId);
    if (!farm) {
        std::vector<std::string> known;
        for (const auto& [id, _] : _player.EventStates)
            known.push_back(id);
        return Debug::LogWarning(
            "[EventReward] purchase completed for event '" + eventId +
            "' but no such event state — nothing granted. Known events: " + Kiln::Join(known, ","));
    }
    std::set<std::string> paid;
    for (const auto& goal : farm->GoalStates)
        if (farm->RewardsClaimed.Value() && goal->Completed.Value()) paid.insert(goal->id);
    CompleteGoals(*farm);
    GiveGoalRewards(*farm, paid);
}

// Returns the event's farm, or null if the event has no goals. Creates a missing farm, even if the event has
// left the calendar: another save may have replaced the one with the farm.
std::shared_ptr<EventState> EventRewardClaimService::FindOrCreateFarm(const std::string& eventId) {
    if (!PlayerGoalParser::HasEventGoals(eventId)) return nullptr;
    const auto event = FindEvent(_calendar, eventId);
    const auto farm = _farms.Create(event ? event : EventParser::PastEvent(eventId, _calendar));
    _goals.Create(*farm);
    return farm;
}

void EventRewardClaimService::CompleteGoals(EventState& farm) {
    IsCompletingAllGoals = true;
    const Kiln::Subscription done([this] { IsCompletingAllGoals = false; });
    for (const auto& goal : farm.GoalStates)
        goal->CurrentAmount.Set(goal->TargetAmount);
}

// Marks the rewards as claimed first, so that an error can't cause them to be granted twice. One save holds
// everything.
void EventRewardClaimService::GiveGoalRewards(EventState& farm, const std::set<std::string>& paidGoals) {
    const bool isFirstTime = !farm.RewardsClaimed.Value();
    _saveLoad.SaveAsOne(_player, "event_rewards", [&] {
        farm.RewardsClaimed.Set(true);
        for (const auto& [row, state] : _goals.Create(farm))
            if (state->Completed.Value() && !paidGoals.contains(row->id))
                Kiln::RunSafely("granting the reward of the goal " + row->id, [&] {
                    _rewards.GiveReward({.Reward = row->Reward,
                                         .IncomeType = IncomeType::EventGoal,
                                         .CropName = row->Reward.PlotName.value_or("")});
                });
    });
    if (isFirstTime && farm.RewardsClaimed.Value()) _analytics.TrackEvent("Event_Ended", farm);
}

} // namespace Quorvel::Tillwick
