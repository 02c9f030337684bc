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

// What the bird brings for the ads that were watched for it: one reward for each, and for the last one pieces
// of a crop's card that the player picks. Its table has a row for each ad.
class BirdAdManager {
public:
    static void Describe(Kiln::ClassInfo& info);

    BirdAdManager(GameService& game, Bird& bird, RewardService& rewards, const TechTreeMultipliers& research,
                  const Weather& weather, const IRewardedAdLauncher& ads, IGachaService& gacha,
                  const UIState& uiState);

    // The bird sits by the farm.
    const Kiln::ReadOnlyProperty<bool> IsThere;
    // What its menu offers: nothing more, an ad, or the wait for one.
    const Kiln::ReadOnlyProperty<bool> IsSatisfied;
    const Kiln::ReadOnlyProperty<bool> CanFeed;
    const Kiln::ReadOnlyProperty<bool> IsAdLoading;
    // Its mood: 0 when nobody has fed it, 1 when it could eat more, 2 when it is satisfied, 3 when it is
    // back.
    const Kiln::ReadOnlyProperty<int> BirdState;
    // "Adwatched" each time it was fed.
    Kiln::Stream<std::string> Fed() const;
    // It is away for that long.
    Kiln::Stream<bool> IsSearching() const;
    Kiln::Stream<std::string> TimeLeft() const;

    // Its menu or, when it is back, what it has brought. An open menu changes when it comes back.
    void OpenBirdMenu();

    // One for each ad, as they are worth now.
    std::vector<Reward> AllRewards() const;
    // Those that it has brought, in coins and seeds instead of factors, but for the one to choose.
    std::vector<Reward> BroughtRewards() const;
    // The pieces from which the player picks, once the bird is satisfied. They stay until they are collected.
    std::vector<Reward> Choices();
    const Kiln::ReadOnlyProperty<bool> CanCollect;
    void CollectBirdReward();

private:
    // With what research adds.
    Reward Worth(const Reward& reward) const;
    void Give(const Reward& reward, const std::string& chosenCrop);

    GameService& _game;
    Bird& _bird;
    RewardService& _rewards;
    const TechTreeMultipliers& _research;
    IGachaService& _gacha;
    const std::vector<Reward> _table;
};

} // namespace Quorvel::Tillwick
