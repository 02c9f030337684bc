#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

#include <string>
#include <vector>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class Bird;
class GameService;
class IGachaService;
class IRewardedAdLauncher;
class RewardService;
class TechTreeMultipliers;
class UIState;
class Weather;

// The bird's rewards: one for each ad that was watched for it. The last one is card pieces for a crop that
// the player picks. The table has a row for each ad.
class BirdAdManager {
public:
    static void Describe(Kiln::ClassInfo& info);

    BirdAdManager(GameService& game, Bird& bird, RewardService& rewards, const TechTreeMultipliers& research,
                  const Weather& weather, const IRewardedAdLauncher& ads, IGachaService& gacha,
                  const UIState& uiState);

    // Whether the bird sits by the farm.
    const Kiln::ReadOnlyProperty<bool> IsThere;
    // Exactly one of these is true: the bird wants no more ads, an ad for it is ready, or none is ready yet.
    const Kiln::ReadOnlyProperty<bool> IsSatisfied;
    const Kiln::ReadOnlyProperty<bool> CanFeed;
    const Kiln::ReadOnlyProperty<bool> IsAdLoading;
    // The bird's mood: 0 if it hasn't been fed, 1 if it can eat more, 2 if it is satisfied, 3 if it is back.
    const Kiln::ReadOnlyProperty<int> BirdState;
    // Sends "Adwatched" each time the bird is fed.
    Kiln::Stream<std::string> Fed() const;
    // Whether the bird is away, and for how much longer.
    Kiln::Stream<bool> IsSearching() const;
    Kiln::Stream<std::string> TimeLeft() const;

    // Opens the bird's menu or, if the bird is back, its rewards. Also called when it comes back while the
    // menu is open.
    void OpenBirdMenu();

    // One reward for each ad, with the current amounts.
    std::vector<Reward> AllRewards() const;
    // Returns what the bird has brought, without the card pieces. Coins and seeds are amounts here, not
    // factors.
    std::vector<Reward> BroughtRewards() const;
    // The card pieces from which the player picks, once the bird is satisfied. They stay the same until
    // collected.
    std::vector<Reward> Choices();
    const Kiln::ReadOnlyProperty<bool> CanCollect;
    void CollectBirdReward();

private:
    // Returns the reward as improved by research.
    Reward WithResearch(const Reward& reward) const;
    void Give(const Reward& reward, const std::string& chosenCrop);

    GameService& _game;
    Bird& _bird;
    RewardService& _rewards;
    const TechTreeMultipliers& _research;
    IGachaService& _gacha;
    const std::vector<Reward> _table;
};

} // namespace Quorvel::Tillwick
