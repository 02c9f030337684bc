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

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

bool IsHarvestAdvised(const Farm& farm) {
    return farm.Get<Prestige>().HasEnoughPlots.Value() &&
           farm.Get<HarvestForecast>().IsWorthIt().ToProperty().Value();
}

static void HarvestNow(Farm& farm) {
    auto& game = farm.Game();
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
    farm.Play(8); // until the seeds have arrived
}

void Harvest(Farm& farm) {
    const auto isTime = [&farm] {
        return farm.Game().CurrentLocation.FixHarvestTimer.Value() <= 0 && IsHarvestAdvised(farm);
    };
    if (!isTime()) return;
    BuyShoeboxes(farm); // the harvest takes all coins
    farm.Play(0.5);     // an event's last goal takes the player home
    AnswerPopups(farm, {});
    if (isTime()) HarvestNow(farm);
}

} // namespace Quorvel::Tillwick
