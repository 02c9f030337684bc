/*
 * Computes the seeds that a harvest pays, and turns the farm over to the next season.
 * SeedsAvailable follows the season's earnings and the two seed multipliers. DoPrestige announces
 * the harvest, then, behind clouds, hands Harvest to the save and returns the arguments for the
 * next farm. The order matters throughout: seeds and season statistics have to be read before the
 * resets clear what they are derived from.
 */
#include "Tillwick.Game/farm/season/Prestige.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/season/DailyDoubles.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<Prestige> listed;

// With a denominator of 1e12 and a root of 0.5, earnings of 4e12 give 1337 * 2 = 2674 points.
// Multipliers of 2 and 1.5 make that 8022. The intersect is added last, so the multipliers don't
// scale it.
static BigDouble SeedsFor(BigDouble earnings, float owned, BigDouble researched,
                          const GameSettings& settings) {
    const auto denominator = BigDouble::create(1, settings.PrestigePointFormulaDenominatorExp);
    const auto points =
        BigDouble(1337) * BigDouble::Pow(earnings / denominator, settings.PrestigePointFormulaRoot);
    return points.RoundSmall() * (BigDouble(owned) * researched) + settings.PrestigePointFormulaIntersect;
}

void Prestige::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Prestige>(info)
        .Member("HarvestRequirement", &Prestige::HarvestRequirement)
        .Member("HasEnoughPlots", &Prestige::HasEnoughPlots)
        .Member("SeedsAvailable", &Prestige::SeedsAvailable)
        .Member("seedsFromPrestige", &Prestige::seedsFromPrestige)
        .Member("DoPrestigeNow", &Prestige::DoPrestigeNow);
}

// Members are initialised in the order of their declaration, so HarvestRequirement has to stay
// declared before HasEnoughPlots, which combines it with the number of unlocked plots.
Prestige::Prestige(GameService& game, ISaveLoad& saveLoad, DailyDoubles& dailyDoubles,
                   const DurableMultipliers& owned, const TechTreeMultipliers& research)
    : HarvestRequirement(game.IsMainLocation()
                             ? game.Player.HarvestRequirement
                             : Kiln::Property<int>(game.CurrentLocation.Config->HarvestRequirement)),
      HasEnoughPlots(Kiln::CombineLatest(game.Plots.UnlockedPlots.Count(), HarvestRequirement,
                                         [](std::size_t open, int required) {
                                             return open >= static_cast<std::size_t>(required);
                                         })
                         .ToProperty()),
      SeedsAvailable(Kiln::CombineLatest(game.CurrentLocation.GenerationLifeTimeEarnings,
                                         owned.CurrentDurableMarketSeedMultiplier,
                                         research.PrestigeSeedMultiplier,
                                         [&settings = game.settings](BigDouble earnings, float durable,
                                                                     BigDouble researched) {
                                             return SeedsFor(earnings, durable, researched, settings);
                                         })
                         .ToProperty()),
      _game(game), _saveLoad(saveLoad), _dailyDoubles(dailyDoubles), _owned(owned), _research(research) {}

// Uses the same formula as SeedsAvailable, but reads the multipliers once, so the result doesn't
// follow later changes.
BigDouble Prestige::calculateNewPrestigePoints(BigDouble currentGenerationEarnings) const {
    return SeedsFor(currentGenerationEarnings, _owned.CurrentDurableMarketSeedMultiplier.Value(),
                    _research.PrestigeSeedMultiplier.Value(), _game.settings);
}

void Prestige::DoPrestige() {
    // Tests and sets the flag in one step. A second call during a reload ends here; otherwise it
    // could reset the season and pay seeds again.
    if (std::exchange(_game.ReloadingMain, true)) return;
    DoPrestigeNow.SetAndNotify(true);
    _game.LoadBehindClouds([this] {
        _saveLoad.SaveAsOne(_game.Player, Consts::SaveReasonPrestige, [this] { Harvest(); });
        return NextFarm();
    });
}

// Returns false if the event has ended, or the harvest has reached its last goal.
bool Prestige::HasNextSeason() const {
    // Without an event there is always a next season.
    const auto event = _game.CurrentEventRunner();
    return !event || event->CanPlayEvent.Value();
}

MainArguments Prestige::NextFarm() const {
    const auto id = _game.CurrentLocation.ID();
    if (!HasNextSeason()) return _game.ArgumentsFor(MainArguments::DEFAULT_ID, id);
    MainArguments next;
    next.EventID = id;
    next.IsPrestigeReload = true;
    // SeedsAvailable can't serve here: once the harvest is done, it is computed from earnings of
    // zero.
    next.SeedsOfHarvest = seedsFromPrestige.Value();
    return next;
}

void Prestige::Harvest() {
    _game.Leaving.Publish(true);
    _dailyDoubles.ResetDailyDoubleCounters();
    _game.Plots.PickCropsOfNextSeason(); // while the season's discoveries are still known
    ResetLocationForPrestige();
    // A harvest on an event's farm leaves this list alone, since the main farm's season goes on.
    if (_game.IsMainLocation()) _game.Player.NonDefaultPlotsDiscoveredThisSeason.clear();
    // Uses the same condition as NextFarm: when the player is sent to the main farm instead, there
    // is no harvest end to show.
    _game.Player.ShowHarvestEndEvent = HasNextSeason();
}

// The seeds have to be set before the earnings are cleared, because SeedsAvailable is recomputed
// from those earnings.
void Prestige::ResetLocationForPrestige() {
    // RewardService subscribes to this, and pays the seeds at once.
    seedsFromPrestige.Set(SeedsAvailable.Value());
    ResetSeasonCounters(); // after subscribers have read the season's length

    auto& location = _game.CurrentLocation;
    location.Money.Set(BigDouble::ZERO);
    location.HarvestsDone.Set(location.HarvestsDone.Value() + 1);
    location.GenerationLifeTimeEarnings.Set(BigDouble::ZERO);
    location.CashUpgradeItems.Clear();
    location.SeedUpgradeItems.Clear();
    for (const auto& [cropName, state] : location.FarmState)
        state->DoPrestige();
    location.PendingTimeSkipReminder.Set(false);
    location.EarlySeasonTimer.Set(10 * 60);
}

// These counters belong to the player and not to a location, so a harvest on an event's farm
// restarts them too.
void Prestige::ResetSeasonCounters() {
    auto& player = _game.Player;
    player.LastHarvestTime = _game.timeService.NowTicks();
    player.MinutesSinceHarvest = 0;
    player.TapsInHarvest = 0;
    player.AdsInHarvest = 0;
}

} // namespace Quorvel::Tillwick
