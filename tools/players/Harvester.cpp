#include "Harvester.h"

#include "AdFan.h"
#include "Farm.h"
#include "Habits.h"
#include "Popups.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotHarvest.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/HarvestForecast.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <limits>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

double GrowthOfSeeds(const Farm& farm) {
    const auto& game = farm.Game();
    const auto& prestige = farm.Get<Prestige>();
    const auto more = prestige.SeedsAvailable.Value();
    if (!prestige.HasEnoughPlots.Value() || more < 1) return 1;
    const auto seeds = game.CurrentLocation.PrestigePoints.Value();
    return seeds < 1 ? std::numeric_limits<double>::infinity() : 1 + (more / seeds).ToDouble();
}

bool Harvester::IsWorthIt(const Farm& farm) const {
    if (farm.Game().CurrentLocation.FixHarvestTimer.Value() > 0) return false;
    if (!farm.Get<HarvestForecast>().IsWorthItWith(0)) return false; // so says the popup
    const auto season = _seasons.find(farm.Game().CurrentLocation.ID());
    const bool isLong = season != _seasons.end() && farm.UtcTicks() - season->second > 3 * Kiln::ticksPerDay;
    return GrowthOfSeeds(farm) >= (isLong ? 1.1 : 1.5);
}

void Harvester::operator()(Farm& farm) {
    if (!IsWorthIt(farm)) return;
    BuyShoeboxes(farm); // the harvest takes all coins
    farm.Play(0.5);     // the last goal of an event leads home
    AnswerPopups(farm, {});
    if (IsWorthIt(farm)) Harvest(farm);
}

void Harvester::Harvest(Farm& farm) {
    const auto& game = farm.Game();
    _seasons[game.CurrentLocation.ID()] = farm.UtcTicks();
    std::vector<std::string> beds;
    for (const auto& plot : game.Plots.UnlockedPlots)
        beds.push_back(plot->Object().Name());
    game.HarvestManager->StartHarvestEvent();
    for (int swipe = 0; swipe < PlotHarvest::swipes; ++swipe)
        farm.Swipe(beds);
    farm.Play(6);
    farm.Tap("harvestDone/panel/claim");
    WatchAd(farm); // if there is one
    farm.Play(3);
    farm.Await();
    farm.Play(8); // until the seeds are there
}

} // namespace Quorvel::Tillwick
