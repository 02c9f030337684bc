#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/json/Json.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/progression/goals/PlayerGoalItem.h"

#include <memory>
#include <string>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class INoAdsEntitlement;
class IRewardedAdLauncher;
class PlayerGoalProgresses;
class PlayerGoalsFactory;
class RewardService;

// The three daily goals of the main farm: easy, medium and hard. Half a day after one is claimed or skipped,
// a new one takes its place. Nine claims bring a rainbow.
class PlayerGoals : public Kiln::IInitializable {
public:
    using Item = std::shared_ptr<PlayerGoalItem>;
    using States = Kiln::Dictionary<std::int32_t, std::shared_ptr<PlayerGoalState>>; // by slot

    static constexpr std::int32_t megagoalStepsForReward = 9;

    static void Describe(Kiln::ClassInfo& info);
    PlayerGoals(GameService& game, RewardService& rewards, const PlayerGoalsFactory& factory,
                const PlayerGoalProgresses& progresses, const IRewardedAdLauncher& ads,
                const INoAdsEntitlement& noAds);
    // Brings the goals once the player has read the introduction.
    void Initialize() override;

    Kiln::Collection<Item> CurrentGoals;

    // What happens to the goals.
    const Kiln::Subject<Item> GoalCompleted; // not sent for goals that are already completed when they appear
    const Kiln::Subject<Item> GoalRewardClaimed;
    const Kiln::Subject<Item> GoalSkipped;
    const Kiln::Subject<bool> MegaRewardClaimed;

    // Rewards to claim.
    Kiln::Property<std::int32_t> UnClaimedGoalRewards{0};
    Kiln::Derived<bool> UnClaimedMegaReward{false};

    // Pays the reward of a completed goal, once.
    void GiveRewardForGoal(const Item& item);
    // Does nothing if the goal is already completed.
    void SkipGoal(const Item& item);
    void ReplaceGoal(const Item& item);
    void ClaimMegaReward();

    // The states as they are saved. Reading raises an error if a slot isn't a number or appears twice.
    static Kiln::Json ToJSON(const States& states);
    static States JSONToPlayerGoalStates(const Kiln::Json& json);
    static std::shared_ptr<PlayerGoalState> JSONToPlayerGoalState(const Kiln::Json& json);

private:
    using Rows = Kiln::Dictionary<std::string, std::shared_ptr<PlayerGoalData>>; // by id

    void InstantiateGoals();
    void CreatePlayerGoalStateForSlot(std::int32_t slot, const std::string& previousGoalID);
    void SetupExistingGoalItemForSlot(std::int32_t slot);
    void WatchCompletion(const Item& item);
    void SetGoalCooldown(PlayerGoalState& state) const; // until the next goal comes
    void CountCooldowns();

    // Both return the id of a row, or an empty text.
    std::string getFirstGoalIDForSlot(std::int32_t slot) const;
    std::string getRandomGoalIDForSlot(std::int32_t slot, const std::string& previousGoalID) const;
    bool IsCandidate(const PlayerGoalData& row, const std::string& previousGoalID) const;
    bool IsOutOfReach(const PlayerGoal& goal) const;
    bool AreCropsLeftToChoose() const;

    GameService& _game;
    RewardService& _rewards;
    const PlayerGoalsFactory& _factory;
    const PlayerGoalProgresses& _progresses;
    const IRewardedAdLauncher& _ads;
    const INoAdsEntitlement& _noAds;
    const Rows Items;
};

} // namespace Quorvel::Tillwick
