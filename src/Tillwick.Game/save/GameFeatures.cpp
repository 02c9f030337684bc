/*
 * Lists the feature switches twice by name: Describe for Kiln's class information, and ListKeys
 * for the save, where the same calls write or read. The two lists are independent and differ in
 * order, so a new feature must be added to both.
 */
#include "Tillwick.Game/save/GameFeatures.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/save/SaveKeys.h"

namespace Quorvel::Tillwick {

// Nothing here uses this object by name. It is there for what its construction does when the
// program starts.
static const Kiln::Listed<GameFeatures> listed;

void GameFeatures::Describe(Kiln::ClassInfo& info) {
    using F = GameFeatures;
    Kiln::Class<F>(info)
        .Member("Chickadee", &F::Chickadee)
        .Member("Cloud", &F::Cloud)
        .Member("DailyGoals", &F::DailyGoals)
        .Member("DailyLoginRewards", &F::DailyLoginRewards)
        .Member("EarningsPerSecond", &F::EarningsPerSecond)
        .Member("FarmShop", &F::FarmShop)
        .Member("Gems", &F::Gems)
        .Member("Gifting", &F::Gifting)
        .Member("Market", &F::Market)
        .Member("MoreGames", &F::MoreGames)
        .Member("Planting", &F::Planting)
        .Member("PlotDiscState", &F::PlotDiscState)
        .Member("EventFarms", &F::EventFarms)
        .Member("Seeds", &F::Seeds)
        .Member("ShoeBoxes", &F::ShoeBoxes)
        .Member("Silo", &F::Silo)
        .Member("Sun", &F::Sun)
        .Member("Workshop", &F::Workshop)
        .Member("XpHarvest", &F::XpHarvest);
}

// These texts are part of the save's format. If one is renamed, existing saves no longer have the
// key, and a feature the player had unlocked is read as locked.
void GameFeatures::ListKeys(SaveKeys& keys) {
    keys.Value("Gems", Gems);
    keys.Value("Seeds", Seeds);
    keys.Value("EarningsPerSecond", EarningsPerSecond);
    keys.Value("PlotDiscState", PlotDiscState);
    keys.Value("Planting", Planting);
    keys.Value("FarmShop", FarmShop);
    keys.Value("MoreGames", MoreGames);
    keys.Value("Cloud", Cloud);
    keys.Value("Sun", Sun);
    keys.Value("Chickadee", Chickadee);
    keys.Value("Market", Market);
    keys.Value("Gifting", Gifting);
    keys.Value("DailyGoals", DailyGoals);
    keys.Value("DailyLoginRewards", DailyLoginRewards);
    keys.Value("ShoeBoxes", ShoeBoxes);
    keys.Value("Silo", Silo);
    keys.Value("Workshop", Workshop);
    keys.Value("EventFarms", EventFarms);
    keys.Value("XpHarvest", XpHarvest);
}

} // namespace Quorvel::Tillwick
