#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/objects/Ref.h"
#include "Tillwick.Game/config/EventConfig.h"

#include <memory>
#include <set>
#include <string>

namespace Kiln {
class SceneObject;
}

namespace Quorvel::Tillwick {

class EventAnalyticsService;
class EventGoalItemsFactory;
class EventState;
class EventStateFactory;
class GameService;
class IAPManager;
class ISaveLoad;
class PlayerData;
class RewardService;

// Grants the rewards of the goals reached at an event, all at once. Only a payment for goals that are all
// reached grants them again.
class EventRewardClaimService : public Kiln::IInitializable {
public:
    EventRewardClaimService(GameService& game, EventGoalItemsFactory& goals, RewardService& rewards,
                            const EventAnalyticsService& analytics, ISaveLoad& saveLoad,
                            const IAPManager& store, EventStateFactory& farms, const EventConfigs& calendar);
    void Initialize() override;

    void ClaimRewards(EventState& farm);
    // Completes all goals of the event, and grants the rewards that are still missing.
    void ClaimRewardsForPurchasedEvent(const std::string& eventId);
    // True while a purchase completes the goals instead of the player.
    bool IsCompletingAllGoals = false;

private:
    // Delivers a payment for all goals of the event. If none is missing, grants all rewards once more.
    void DeliverGoals(const std::string& eventId);
    // Grants the rewards of all completed goals except these.
    void GiveGoalRewards(EventState& farm, const std::set<std::string>& paidGoals);
    void CompleteGoals(EventState& farm);
    std::shared_ptr<EventState> FindOrCreateFarm(const std::string& eventId);

    PlayerData& _player;
    EventGoalItemsFactory& _goals;
    RewardService& _rewards;
    const EventAnalyticsService& _analytics;
    ISaveLoad& _saveLoad;
    const IAPManager& _store;
    EventStateFactory& _farms;
    const EventConfigs& _calendar;
    const Kiln::Ref<Kiln::SceneObject> _farm;
};

} // namespace Quorvel::Tillwick
