#pragma once

#include <functional>

namespace Quorvel::Tillwick {

class FarmScene;

// Something that players do on the farm: one small rule, which they follow whenever they look there. It has
// to find out by itself whether there is anything to do.
using Habit = std::function<void(FarmScene& farm)>;

// The finger slides over all plots.
void CollectCrops(FarmScene& farm);
void CollectSilo(FarmScene& farm);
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
// Upgrades that cost no more than two percent of the seeds.
void SpendSeeds(FarmScene& farm);

// Half as many seeds again wait. Who had to wait for three days takes a tenth.
bool IsWorthHarvesting(const FarmScene& farm);
void Harvest(FarmScene& farm);

} // namespace Quorvel::Tillwick
