#pragma once

#include <functional>

namespace Quorvel::Tillwick {

class Farm;

// Something that players do on the farm: one small rule, which they follow whenever they look there. It has
// to find out by itself whether there is anything to do.
using Habit = std::function<void(Farm& farm)>;

// The finger slides over all plots.
void CollectCrops(Farm& farm);
void CollectSilo(Farm& farm);
// As long as that is cheap.
void UpgradeSilo(Farm& farm);

void ClaimLevels(Farm& farm);
void ClaimCalendar(Farm& farm);
// Claims what is reached, and does what takes no more than some taps.
void FollowGoals(Farm& farm);
void SkipGoalsWithAds(Farm& farm);
void OpenShoeboxes(Farm& farm);

// Opens the menus that the tutorial points at. The other habits do the rest.
void FollowTutorial(Farm& farm);

// Beds, stacks and upgrades.
void SpendCoins(Farm& farm);
// By somebody who has not found the upgrades in the shop.
void SpendCoinsOnCrops(Farm& farm);
// Upgrades that the shop advises.
void SpendSeeds(Farm& farm);
// For all coins that are left.
void BuyShoeboxes(Farm& farm);

// Follows the green button in the harvest's popup, as soon as the tractor is repaired.
void Harvest(Farm& farm);
// Whether that popup can be opened, and its button is green.
bool IsHarvestAdvised(const Farm& farm);

// The cheapest node that is open. Who can't pay it waits.
void Research(Farm& farm);

// Most gems are saved for the coins that stay tripled.
void BuyLastingProfit(Farm& farm);
// Who never has the time buys some.
void BuyTime(Farm& farm);

} // namespace Quorvel::Tillwick
