#include "Harvester.h"

#include "Habits.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/FarmScene.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotHarvest.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <limits>

namespace Quorvel::Tillwick {

double GrowthOfSeeds(const FarmScene& farm) {
    const auto& game = farm.Game();
    const auto& prestige = farm.Get<Prestige>();
    const auto more = prestige.SeedsAvailable.Value();
    const auto beds = static_cast<int>(game.Plots.UnlockedPlots.Size());
    if (beds < prestige.HarvestRequirement.Value() || more < 1) return 1;
    const auto seeds = game.CurrentLocation.PrestigePoints.Value();
    return seeds < 1 ? std::numeric_limits<double>::infinity() : 1 + (more / seeds).ToDouble();
}

bool Harvester::IsWorthIt(const FarmScene& farm) const {
    const auto season = _seasons.find(farm.Game().CurrentLocation.ID());
    const bool isLong =
        season != _seasons.end() && farm.time.UtcTicks() - season->second > 3 * Kiln::ticksPerDay;
    return GrowthOfSeeds(farm) >= (isLong ? 1.1 : 1.5);
}

void Harvester::operator()(FarmScene& farm) {
    const auto& game = farm.Game();
    if (game.CurrentLocation.FixHarvestTimer.Value() > 0 || !IsWorthIt(farm)) return;
    _seasons[game.CurrentLocation.ID()] = farm.time.UtcTicks();
    BuyShoeboxes(farm); // the harvest takes all coins
    for (const auto& plot : game.Plots.UnlockedPlots)
        for (int swipe = 0; swipe < PlotHarvest::swipes; ++swipe)
            game.Plots.Harvested.Publish(plot->Data->Name);
    farm.Get<Prestige>().DoPrestige();
    AwaitFarm(farm);
    farm.harvestGoesOn.Set(false);
}

} // namespace Quorvel::Tillwick
