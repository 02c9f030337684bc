/*
 * Has a simulated player watch rewarded ads wherever one pays. Each run looks at the crops, then
 * the bird, then the broken tractor. Watch asks the launcher for an ad and sits through it with
 * WatchAd, while the tractor's ad begins from the harvest view. Two times kept between runs tell
 * when the welcome and sun ads are due.
 */
#include "AdFan.h"

#include "Farm.h"
#include "Habits.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/bird/BirdAdManager.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/season/DailyDoubles.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/farm/silo/SiloManager.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <utility>

namespace Quorvel::Tillwick {

// Gives the ad one second to appear and returns if there is none. With the 29 seconds that follow,
// an ad takes 30 seconds before it is closed.
void WatchAd(Farm& farm) {
    farm.Play(1);
    if (!farm.Sees("TestAd")) return;
    farm.Play(29);
    farm.Tap("TestAd/close");
}

void AdFan::operator()(Farm& farm) {
    WatchForCrops(farm);
    WatchForBird(farm);
    WatchForTractor(farm);
}

void AdFan::Watch(Farm& farm, AdPlacement placement) {
    auto& ads = farm.Get<IRewardedAdLauncher>();
    if (!ads.EntryReady().Value()) return;
    ads.RequestReward(placement);
    WatchAd(farm);
}

// Runs before crop is collected: the first ad doubles the waiting crop, and the sun raises its value.
void AdFan::WatchForCrops(Farm& farm) {
    constexpr auto welcomeGap = 10 * Kiln::ticksPerMinute;
    constexpr auto sunGap = 2 * Kiln::ticksPerMinute;
    const auto& game = farm.Game();
    const auto& features = *game.Player.Features;
    // _lastLook starts at zero, so the first run counts as a long absence.
    if (farm.UtcTicks() - std::exchange(_lastLook, farm.UtcTicks()) > welcomeGap &&
        !farm.Get<DailyDoubles>().CurrentLocationDailyDoubleAbused.Value())
        Watch(farm, AdPlacement::welcome);
    if (farm.Get<SiloManager>().AccumulatedTimePercent.Value() >= 1) Watch(farm, AdPlacement::silo);
    if (features.Sun.Value() && farm.UtcTicks() - _lastSun > sunGap) {
        Watch(farm, AdPlacement::sun);
        _lastSun = farm.UtcTicks();
    }
    // Asks for rain only while a whole RainDuration still fits under the maximum: with 30 of at
    // most 100, up to 70 left.
    const auto& rain = game.CurrentLocation.RainTimer;
    if (features.Cloud.Value() && rain.Value() + game.settings.RainDuration <= game.settings.MaxRainDuration)
        Watch(farm, AdPlacement::cloud);
    // Set again at the end, so that the time spent in these ads does not count as absence.
    _lastLook = farm.UtcTicks();
}

// Collects what the bird has brought, and feeds it with an ad.
void AdFan::WatchForBird(Farm& farm) {
    if (!farm.Game().Player.Features->Chickadee.Value()) return;
    auto& manager = farm.Get<BirdAdManager>();
    auto& bird = farm.Get<Bird>();
    if (bird.BirdCollectable.Value()) {
        if (!manager.Choices().empty()) bird.BirdSelection.Set(0);
        manager.CollectBirdReward();
    }
    if (manager.CanFeed.Value()) Watch(farm, AdPlacement::bird);
}

void AdFan::WatchForTractor(Farm& farm) {
    const bool isBroken = farm.Game().CurrentLocation.FixHarvestTimer.Value() > 0;
    if (!isBroken || !IsHarvestAdvised(farm)) return;
    farm.Game().HarvestManager->ViewToStart();
    WatchAd(farm);
}

} // namespace Quorvel::Tillwick
