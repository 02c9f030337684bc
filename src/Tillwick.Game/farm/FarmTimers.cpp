/*
 * Drives the farm's countdowns from one subscription that ticks each second, and turns earned ad
 * rewards into changes of the same timers or of the bird. A third subscription counts the player's
 * swipes. The timers themselves live in the player's data and the current farm's state, so this
 * class holds no time of its own, and OfferOn and PayDayTimerOn just follow those values.
 */
#include "Tillwick.Game/farm/FarmTimers.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmTimers> listed;

void FarmTimers::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmTimers>(info)
        .Member("OfferOn", &FarmTimers::OfferOn)
        .Member("PayDayTimerOn", &FarmTimers::PayDayTimerOn);
}

FarmTimers::FarmTimers(GameService& game, IRewardedAdLauncher& rewardedAds, ISunAdCooldown& sunCooldown,
                       Bird& bird)
    : OfferOn(game.IsMainLocation() ? Countdown::IsRunning(game.Player.OfferTimer)
                                    : Kiln::Property<bool>(false)),
      PayDayTimerOn(Countdown::IsRunning(game.Player.PayDayTimer)), _game(game), _rewardedAds(rewardedAds),
      _sunCooldown(sunCooldown), _bird(bird) {}

// The farm's scene object owns all three subscriptions, which capture this; they belong to the
// visit and are made again for the next one.
void FarmTimers::Initialize() {
    auto& farm = *_game.Farm;
    farm.Add(Kiln::Interval(1).Subscribe([this](std::int64_t) { Tick(); }));
    farm.Add(_rewardedAds.RewardEarned().Subscribe([this](AdPlacement placement) { OnReward(placement); }));
    farm.Add(_game.Plots.CollectSwipes.Subscribe([this](const std::string&) { playerTapped(); }));
}

void FarmTimers::Tick() {
    Countdown::Advance(_game.CurrentLocation.RainTimer, 1);
    Countdown::Advance(_game.CurrentLocation.FixHarvestTimer, 1);
    Countdown::Advance(_game.Player.SunTimer, 1);
    // The sun's timer is shared by all farms and so runs before this test. The timers below it
    // stand still while an event's farm is shown.
    if (!_game.IsMainLocation()) return;
    Countdown::Advance(_game.Player.OfferTimer, 1);
    Countdown::Advance(_game.Player.RainbowTimer, 1);
    Countdown::Advance(_game.Player.PayDayTimer, 1);
}

void FarmTimers::OnReward(AdPlacement placement) {
    const auto& settings = _game.settings;
    auto& rain = _game.CurrentLocation.RainTimer;
    switch (placement) {
    case AdPlacement::cloud:
        // Rain adds up to a limit: with a duration of 60 and a maximum of 100, a timer at 70 goes
        // to 100, not 130.
        return rain.Set(std::min(rain.Value() + settings.RainDuration, settings.MaxRainDuration));
    case AdPlacement::sun: // waits until the ad's own screen has gone
        return _game.Farm->Add(Kiln::AfterFrames(2).Subscribe([this](std::int64_t) {
            // Replaces the time left instead of adding to it, so an ad watched while the sun
            // shines brings the timer back to the full duration. Pay day works the same way.
            _game.Player.SunTimer.Set(_game.settings.SunDuration);
            _sunCooldown.MarkWatched();
        }));
    case AdPlacement::bird:
        return _bird.BirdAdFinished();
    case AdPlacement::payday:
        return _game.Player.PayDayTimer.Set(settings.PayDayTime);
    // Rewards without a timer here, such as the silo's, pass through unchanged.
    default:
        return;
    }
}

// Each message of CollectSwipes counts as one tap in all three counters, whatever string it
// carries.
void FarmTimers::playerTapped() {
    auto& player = _game.Player;
    ++player.TapsInHarvest;
    ++player.TapsInSession;
    player.TapsInLifetime.Set(player.TapsInLifetime.Value() + 1);
}

} // namespace Quorvel::Tillwick
