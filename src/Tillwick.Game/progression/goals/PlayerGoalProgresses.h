#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/progression/goals/PlayerGoal.h"
#include "Tillwick.Game/progression/goals/PlayerGoalState.h"

#include <functional>
#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class GameService;
class IRewardedAdLauncher;
struct PlotData;
class RewardService;
class Weather;

// Knows what counts as progress for each kind of goal, also in events, and adds it to the goals' states.
class PlayerGoalProgresses {
public:
    PlayerGoalProgresses(GameService& game, const RewardService& rewards, const IRewardedAdLauncher& ads,
                         const Weather& weather)
        : _game(game), _rewards(rewards), _ads(ads), _weather(weather) {}

    // Sends each step towards the goal. Raises an error for kinds of goals that have no progress.
    Kiln::Stream<BigDouble> PlayerGoalProgress(const PlayerGoalBaseState& state,
                                               const PlayerGoal& goal) const;
    // Adds the steps to the state until it is completed, as long as this farm is shown.
    void BindGoalProgress(const std::shared_ptr<PlayerGoalBaseState>& state,
                          const Kiln::Stream<BigDouble>& progress) const;

private:
    using Steps = Kiln::Stream<BigDouble>;

    Steps CurrencyMoved(const CurrencyGoal& goal) const;
    Steps PlotsUnlocked(std::function<bool(const PlotData& plot)> counts) const;
    Steps AdsWatched(const WatchAdGoal& goal) const;
    // Sends the placement of each watched ad that counts for the goal.
    Kiln::Stream<AdPlacement> CountedWatchAdRewards(const WatchAdGoal& goal) const;
    Steps StacksPlanted(const std::string& cropName) const;
    Steps UpgradesBought(CurrencyType currency) const;
    Steps ObjectsClicked(ClickTarget target) const;
    Steps EventGoalsCompleted() const;

    GameService& _game;
    const RewardService& _rewards;
    const IRewardedAdLauncher& _ads;
    const Weather& _weather;
};

} // namespace Quorvel::Tillwick
