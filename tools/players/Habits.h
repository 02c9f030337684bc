#pragma once

#include <functional>

namespace Quorvel::Tillwick {

class FarmScene;

// Something that players do on the farm: one small rule, which they follow whenever they look there. It has
// to find out by itself whether there is anything to do.
using Habit = std::function<void(FarmScene& farm)>;

// Until the next farm has come up.
void AwaitFarm(FarmScene& farm);

// The finger slides over all plots.
void CollectCrops(FarmScene& farm);
void CollectSilo(FarmScene& farm);
// As long as that is cheap.
void UpgradeSilo(FarmScene& farm);

void ClaimLevels(FarmScene& farm);
void ClaimCalendar(FarmScene& farm);
// Claims what is reached, and does what takes no more than some taps.
void FollowGoals(FarmScene& farm);
void SkipGoalsWithAds(FarmScene& farm);
void OpenShoeboxes(FarmScene& farm);

// Opens the menus that the tutorial points at. The other habits do the rest.
void FollowTutorial(FarmScene& farm);

// Beds, stacks and upgrades.
void SpendCoins(FarmScene& farm);
// By somebody who has not found the upgrades in the shop.
void SpendCoinsOnCrops(FarmScene& farm);
// Upgrades that cost no more than two percent of the seeds.
void SpendSeeds(FarmScene& farm);
// For all coins that are left.
void BuyShoeboxes(FarmScene& farm);

// The cheapest node that is open. Who can't pay it waits.
void Research(FarmScene& farm);

// Most gems are saved for the coins that stay tripled.
void BuyLastingProfit(FarmScene& farm);
// Who never has the time buys some.
void BuyTime(FarmScene& farm);

} // namespace Quorvel::Tillwick
