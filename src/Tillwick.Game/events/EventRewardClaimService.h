#pragma once

#include <memory>
#include <set>
#include <string>

namespace Quorvel::Tillwick {

class EventAnalyticsService;
class EventGoalItemsFactory;
class EventState;
class ISaveLoad;
class PlayerData;
class RewardService;

// Pays what the player has reached at an event, all at once and only once.
class EventRewardClaimService {
public:
    EventRewardClaimService(PlayerData& player, EventGoalItemsFactory& goals, RewardService& rewards,
                            const EventAnalyticsService& analytics, ISaveLoad& saveLoad)
        : _player(player), _goals(goals), _rewards(rewards), _analytics(analytics), _saveLoad(saveLoad) {}

    void ClaimRewards(EventState& farm);
    // Completes all goals of the event, and pays those that aren't paid yet.
    void ClaimRewardsForPurchasedEvent(const std::string& eventId);
    // True while that completes them: the player has not reached them.
    bool IsCompletingAllGoals = false;

private:
    // Pays the completed goals but for these.
    void GiveGoalRewards(EventState& farm, const std::set<std::string>& paidGoals);
    void CompleteGoals(EventState& farm);

    PlayerData& _player;
    EventGoalItemsFactory& _goals;
    RewardService& _rewards;
    const EventAnalyticsService& _analytics;
    ISaveLoad& _saveLoad;
};

} // namespace Quorvel::Tillwick
