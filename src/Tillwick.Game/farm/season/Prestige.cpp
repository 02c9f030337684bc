#include "Tillwick.Game/farm/season/Prestige.h"

#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/farm/plots/PlotState.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <utility>

namespace Quorvel::Tillwick {

void Prestige::DoPrestige() {
    if (std::exchange(_game.ReloadingMain, true)) return;
    _game.DoPrestigeNow.SetAndNotify(true);

    MainArguments next;
    next.EventID = _game.CurrentLocation.ID();
    next.IsPrestigeReload = true;
    // All at once: a save in between must not hold half a harvest.
    _game.LoadBehindClouds(next, [this] {
        _game.Leaving.Publish(true);
        ResetDailyDoubleCounters();
        // While the season's discoveries are still known.
        _game.CurrentLocation.CurrentPlotNames.Clear();
        _game.PickCropsOfNextSeason();
        ResetLocationForPrestige();
        if (_game.IsMainLocation()) _game.Player.NonDefaultPlotsDiscoveredThisSeason.clear();
        _saveLoad.Save(_game.Player, Consts::SaveReasonPrestige);
    });
}

void Prestige::ResetLocationForPrestige() {
    // The reward service hears this and pays the seeds at once.
    _game.seedsFromPrestige.Set(_game.SeedsAvailable.Value());
    _game.Player.ShowHarvestEndEvent = true;

    auto& location = _game.CurrentLocation;
    location.Money.Set(BigDouble::ZERO);
    location.HarvestsDone.Set(location.HarvestsDone.Value() + 1);
    location.GenerationLifeTimeEarnings.Set(BigDouble::ZERO);
    location.CashUpgradeItems.Clear();
    location.SeedUpgradeItems.Clear();
    for (const auto& [cropName, state] : location.FarmState)
        state->DoPrestige();
    location.PendingTimeSkipReminder.Set(false);
}

void Prestige::ResetDailyDoubleCounters() {
    _game.CurrentLocation.DailyDoublesStacked.Set(0);
    _game.CurrentLocation.DailyDoubleLifetimeProfitTarget.Set(BigDouble::ZERO);
}

} // namespace Quorvel::Tillwick
