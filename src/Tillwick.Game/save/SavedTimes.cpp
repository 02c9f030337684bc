#include "Tillwick.Game/save/SavedTimes.h"

#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

// Leaves out DailyClaimedTimeStamp, because DailyLoginService corrects it by the server's clock.
void SavedTimes::Correct(PlayerData& player, const GameSettings& settings) const {
    Happened(player.InstallTime);
    Happened(player.LastHarvestTime);
    Happened(player.LastFreeDailyShoeboxTime);
    Happened(player.GemSubscriptionLastClaimTime);
    Happened(player.LastPurchaseTicks);
    Happened(player.LastReviewQuestion);
    Happened(player.LastOfferOpened);
    Happened(player.NoAds.AutoShow.LastAutoShownUtc);
    player.BirdLevel.Set(std::clamp(player.BirdLevel.Value(), 0, settings.MaxBirdLevel));
    EndsWithin(Kiln::TimeSpan::FromSeconds(settings.BirdDuration * player.BirdLevel.Value()),
               player.BirdTimestamp);
    for (const auto& [id, farm] : player.EventStates) {
        Happened(farm->EventStartTime);
        Happened(farm->LastSaved);
        for (const auto& ad : farm->AdsWatched)
            Happened(ad->time);
        for (const auto& [crop, plot] : farm->FarmState)
            Happened(plot->FarmingStarted);
    }
}

} // namespace Quorvel::Tillwick
