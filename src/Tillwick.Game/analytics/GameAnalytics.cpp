/*
 * Sends game events to both the analytics service and the attribution partner, with the same
 * parameters. TrackEvent reports for the current farm, and TrackSideEvent for a given one; both
 * add the global parameters to the event's own. Init must be called before the first event,
 * because the pointers it sets are used unchecked.
 */
#include "Tillwick.Game/analytics/GameAnalytics.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Analytics/AnalyticsService.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

void GameAnalytics::Init(const PlayerData& player, const EventState& farm, const ITimeService& timeService,
                         const AnalyticsService& analytics, IAppsFlyerAdapter& attribution) {
    // Just the addresses are kept, so these objects have to outlive the reporting.
    _player = &player;
    _farm = &farm;
    _timeService = &timeService;
    _analytics = &analytics;
    _attribution = &attribution;
}

void GameAnalytics::TrackEvent(const std::string& name, const EventParameters& parameters) {
    TrackSideEvent(name, *_farm, parameters);
}

void GameAnalytics::TrackSideEvent(const std::string& name, const EventState& farm,
                                   const EventParameters& parameters) {
    Kiln::RunSafely("the report " + name, [&] {
        auto all = parameters;
        // The event's own parameters stay in front. Names aren't compared, so an event that brings
        // its own Player_Level would carry it twice.
        for (auto& global : GlobalParameters(farm))
            all.push_back(std::move(global));
        // If this call throws, the attribution partner doesn't get the event.
        _analytics->TrackEvent(name, all);
        _attribution->SendEvent(name, all);
    });
}

// Reads the values anew for each event. The farm passed in decides just the EventType; the rest
// describes the player, also for a side event.
EventParameters GameAnalytics::GlobalParameters(const EventState& farm) const {
    const auto& player = *_player;
    // Part minutes are dropped: 150 seconds into the session give 2.
    const std::int64_t minutesInSession =
        (_timeService->NowTicks() - player.LastSessionStart.Value()) / Kiln::ticksPerMinute;
    return {{"Most_Plots_Unlocked", player.MostPlotsUnlocked.Value()},
            {"Player_Level", player.Level.Value()},
            {"Session_Number", player.SessionNumber.Value()},
            {"FTUE_Stage", TutorialStepRules::AnalyticsStage(player.PlayerGoalStep.Value())},
            {"Cumulative_Seeds", DigitsOf(player.CumulativePrestigePoints.Value())},
            {"Minutes_In_Lifetime", player.MinutesPlayed(_timeService->NowTicks())},
            {"Minutes_In_Session", minutesInSession},
            {"Current_Gems", player.Gems.Value()},
            {"Ads_Lifetime", player.AdsInLifetime},
            {"Lifetime_Earnings", DigitsOf(player.LifetimeEarnings.Value())},
            {"Cumulative_Gems", player.CumulativeGems.Value()},
            {"Ads_Session", player.AdsInSession},
            {"Harvests_Done", player.HarvestsDone.Value()},
            {"EventType", farm.Type()}};
}

} // namespace Quorvel::Tillwick
