#pragma once

#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

class DailyDoubles;
class DurableMultipliers;
class TechTreeMultipliers;

// The harvest's effect on the farm: everything is sold, seeds are paid, and the next season starts.
class Prestige {
public:
    static void Describe(Kiln::ClassInfo& info);

    Prestige(GameService& game, ISaveLoad& saveLoad, DailyDoubles& dailyDoubles,
             const DurableMultipliers& owned, const TechTreeMultipliers& research);

    // How many plots a harvest requires, and whether enough are unlocked.
    const Kiln::ReadOnlyProperty<int> HarvestRequirement;
    const Kiln::ReadOnlyProperty<bool> HasEnoughPlots;
    // The seeds that a harvest pays for the season's earnings so far, and for the given earnings.
    const Kiln::ReadOnlyProperty<BigDouble> SeedsAvailable;
    BigDouble calculateNewPrestigePoints(BigDouble currentGenerationEarnings) const;

    // Ends the season behind clouds. The clouds open over the next season, or over the main farm if an event
    // has nothing left to win.
    void DoPrestige();
    Kiln::Property<bool> DoPrestigeNow{false};
    void ResetLocationForPrestige();
    Kiln::Property<BigDouble> seedsFromPrestige; // paid by the current harvest

private:
    void Harvest();
    void ResetSeasonCounters();
    bool HasNextSeason() const;
    MainArguments NextFarm() const;

    GameService& _game;
    ISaveLoad& _saveLoad;
    DailyDoubles& _dailyDoubles;
    const DurableMultipliers& _owned;
    const TechTreeMultipliers& _research;
};

} // namespace Quorvel::Tillwick
