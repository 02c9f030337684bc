#pragma once

#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/silo/SiloUpgradeItem.h"

namespace Quorvel::Tillwick {

class Prestige;
class RewardService;
class TechTreeMultipliers;

// The silo collects coins during time away, for as many minutes as its level holds. Only the time is stored:
// the coins are worth what the farm earns now.
class SiloManager : public Kiln::IInitializable {
    GameService& _game;

public:
    static void Describe(Kiln::ClassInfo& info);

    SiloManager(GameService& game, const Prestige& prestige, RewardService& rewards,
                const IRewardedAdLauncher& rewardedAds, const TechTreeMultipliers& research);
    void Initialize() override;

    // Levels. Beyond the table, they continue in equal steps.
    const std::vector<SiloUpgradeItem> Upgrades;
    const Kiln::ReadOnlyProperty<SiloUpgradeItem> CurrentUpgradeItem;
    const Kiln::ReadOnlyProperty<SiloUpgradeItem> NextUpgradeItem;
    const Kiln::ReadOnlyProperty<bool> UpgradeAvailable; // the player's level is high enough
    // Whether any level is left to buy, even if the player's level is still too low.
    const Kiln::ReadOnlyProperty<bool> CanUpgrade;
    Kiln::Stream<bool> CanPay() const;
    void BuySiloLevel();
    const Kiln::Subject<bool> CrateOpened; // by the player, before the silo appears
    // Gives the player the first silo, out of its crate.
    void MakeSiloAppear();

    // Coins
    const Kiln::ReadOnlyProperty<float> AccumulatedTimePercent; // how full it is, from 0 to 1
    const Kiln::ReadOnlyProperty<BigDouble> SiloProfitMultiplier;
    const Kiln::ReadOnlyProperty<BigDouble> AccumulatedMoney;
    void CollectSilo(float multiplier);
    const Kiln::Subject<float> Collected; // how full it is, before it is emptied

    // What the silo on the meadow shows.
    Kiln::Stream<bool> HasCoins() const;
    // The height of the coins in the window, from 0 to 1. Time without a farmer brings no coins.
    Kiln::Stream<float> HeightOfCoins() const;
    Kiln::Stream<bool> IsFull() const;
    Kiln::Stream<bool> CallsForUpgrade() const;

private:
    SiloUpgradeItem LevelAt(int level) const;
    SiloUpgradeItem LevelAfter(int level) const;
    SiloUpgradeItem LevelBeyond(int level) const;

    const Prestige& _prestige;
    RewardService& _rewards;
    const IRewardedAdLauncher& _rewardedAds;
};

} // namespace Quorvel::Tillwick
