/*
 * Holds a player record to one fixed reading of the clock, _now, so that all its times are judged
 * by the same moment. Correct walks through the player's own fields first and then each event farm
 * with its ads and plots.
 */
#include "Tillwick.Game/save/SavedTimes.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// Leaves out DailyClaimedTimeStamp, because DailyLoginService corrects it by the server's clock.
void SavedTimes::Correct(PlayerData& player, const GameSettings& settings) const {
    LimitToNow(player.InstallTime);
    LimitToNow(player.LastHarvestTime);
    LimitToNow(player.LastFreeDailyShoeboxTime);
    player.GemSubscriptionLastClaimTime.Set(LimitDay(player.GemSubscriptionLastClaimTime.Value()));
    LimitToNow(player.LastPurchaseTicks);
    LimitToNow(player.LastReviewQuestion);
    LimitToNow(player.LastOfferOpened);
    LimitToNow(player.NoAds.AutoShow.LastAutoShownUtc);
    player.BirdLevel.Set(std::clamp(player.BirdLevel.Value(), 0, settings.MaxBirdLevel));
    // The level must be limited first, because the longest wait is computed from it. With a
    // BirdDuration of 60 and level 3, the timestamp may lie at most 180 seconds ahead.
    LimitWait(Kiln::TimeSpan::FromSeconds(settings.BirdDuration * player.BirdLevel.Value()),
              player.BirdTimestamp);
    for (const auto& [id, farm] : player.EventStates) {
        LimitToNow(farm->EventStartTime);
        LimitToNow(farm->LastSaved);
        for (const auto& ad : farm->AdsWatched)
            LimitToNow(ad->time);
        for (const auto& [crop, plot] : farm->FarmState)
            LimitToNow(plot->FarmingStarted);
    }
}

Kiln::DateTime SavedTimes::LimitDay(Kiln::DateTime day) const {
    // A date is a local midnight without a zone, so it can be ahead of UTC by up to the
    // easternmost offset.
    if (day - _now <= Kiln::TimeSpan(Kiln::Clock::easternmostOffsetTicks)) return day;
    return Kiln::Engine::Current().clock.ToLocal(_now).Date();
}

} // namespace Quorvel::Tillwick
