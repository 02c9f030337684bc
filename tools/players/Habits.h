#pragma once

#include <functional>

namespace Quorvel::Tillwick {

class Farm;

// Something that players do on the farm, as one small rule. It is called at every look at the farm, and finds
// out by itself whether there is anything to do.
using Habit = std::function<void(Farm& farm)>;

// Collects all waiting crop, like a finger that slides over the plots.
void CollectCrops(Farm& farm);
void CollectSilo(Farm& farm);
// Upgrades the silo, but only up to level 10, while that is cheap.
void UpgradeSilo(Farm& farm);

void ClaimLevels(Farm& farm);
void ClaimCalendar(Farm& farm);
// Claims the goals that are reached, and reaches those that need only a tap.
void FollowGoals(Farm& farm);
void SkipGoalsWithAds(Farm& farm);
void OpenShoeboxes(Farm& farm);

// Opens the menus that the tutorial points at. The other habits do the rest.
void FollowTutorial(Farm& farm);

// Buys beds, stacks and upgrades.
void SpendCoins(Farm& farm);
// The same for players who haven't found the upgrades in the shop.
void SpendCoinsOnCrops(Farm& farm);
// Buys the seed upgrades that the shop recommends.
void SpendSeeds(Farm& farm);
// Spends all remaining coins.
void BuyShoeboxes(Farm& farm);

// Harvests as soon as the tractor is repaired and the button in the harvest's popup is green.
void Harvest(Farm& farm);
// Whether the harvest's popup can be opened, and its button is green.
bool IsHarvestAdvised(const Farm& farm);

// Buys the cheapest open node, or saves up for it.
void Research(Farm& farm);

// Saves gems for the boost that triples the profit for good.
void BuyLastingProfit(Farm& farm);
// Buys a day's time skip, for players with little time.
void BuyTime(Farm& farm);

} // namespace Quorvel::Tillwick
