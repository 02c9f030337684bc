/*
 * Sets up the attribution partner in the constructor, then turns changes in the player's data into
 * its events. The subscriptions last until Dispose ends them. Skip(1) passes over the value that a
 * stream already holds, so what comes with the save isn't reported as new.
 */
#include "Tillwick.Game/analytics/AppsFlyerRunner.h"

#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

AppsFlyerRunner::AppsFlyerRunner(IAppsFlyerAdapter& partner, const IAccountManager& accounts,
                                 const GameSettings& settings, const PlayerData& player,
                                 const ITimeService& timeService) {
    partner.SetPlayerId(accounts.PrivatePlayerId()); // before the partner can start
    // A later farm finds the partner initialized and doesn't repeat this.
    if (!partner.IsInitialized().Value())
        partner.InitializeSdk(settings.APPSFLYER_DEV_KEY, GameSettings::AppsFlyerAppId());

    // Each start of the partner reports a session. The first one follows the player's consents, so this only
    // reports later sessions.
    const auto sessions =
        Kiln::Timer(1).FlatMap([&player](std::int64_t) { return player.SessionNumber.Skip(1); });
    _subscriptions.Add(sessions.Subscribe([&partner](int) {
        if (partner.HasStarted()) partner.StartSdk();
    }));
    _subscriptions.Add(player.DaysRetained.Skip(1).Subscribe(
        [&partner](int day) { partner.SendEvent("Retained_Day", {{"Day", day}}); }));

    // The event's name is kept as a pointer after the constructor returns, so it has to be a
    // literal.
    const auto tellOnce = [&](const char* event, const auto& reached) {
        _subscriptions.Add(reached.First().Subscribe([&partner, event](auto) { partner.SendEvent(event); }));
    };
    tellOnce("First_Harvest", player.HarvestsDone.Skip(1).Filter([](int harvests) { return harvests == 1; }));
    tellOnce("All_Plots_Unlocked",
             player.MostPlotsUnlocked.Skip(1).Filter([](int plots) { return plots == 9; }));
    // Time played is that of earlier sessions plus this one. With 200 seconds before and 40 now,
    // the timer runs for 60; from 300 on, an empty stream is used and nothing is sent. A new
    // session start replaces the running timer.
    tellOnce("Five_Mins_Played", player.LastSessionStart.SwitchMap([&](std::int64_t start) {
        const auto played = player.SumOfPreviousSessionTimes.Value() + timeService.NowTicks() - start;
        const double secondsLeft = 300 - static_cast<double>(played) / Kiln::ticksPerSecond;
        return secondsLeft > 0 ? Kiln::Timer(secondsLeft) : Kiln::Stream<std::int64_t>();
    }));
}

} // namespace Quorvel::Tillwick
