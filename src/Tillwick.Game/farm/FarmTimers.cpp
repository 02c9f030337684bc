#include "Tillwick.Game/farm/FarmTimers.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>
#include <functional>

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmTimers> listed;

void FarmTimers::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmTimers>(info)
        .Member("OfferOn", &FarmTimers::OfferOn)
        .Member("PayDayTimerOn", &FarmTimers::PayDayTimerOn);
}

FarmTimers::FarmTimers(GameService& game, IRewardedAdLauncher& rewardedAds, ISunAdCooldown& sunCooldown,
                       Bird& bird, const Prestige& prestige, PopupHost& popups)
    : OfferOn(game.IsMainLocation() ? Countdown::IsRunning(game.Player.OfferTimer)
                                    : Kiln::Property<bool>(false)),
      PayDayTimerOn(Countdown::IsRunning(game.Player.PayDayTimer)), _game(game), _rewardedAds(rewardedAds),
      _sunCooldown(sunCooldown), _bird(bird), _prestige(prestige), _popups(popups) {}

void FarmTimers::Initialize() {
    auto& farm = *_game.Farm;
    farm.Add(Kiln::Interval(1).Subscribe([this](std::int64_t) { Tick(); }));
    farm.Add(_rewardedAds.RewardEarned().Subscribe([this](AdPlacement placement) { OnReward(placement); }));
    farm.Add(_game.Plots.CollectSwipes.Subscribe([this](const std::string&) { playerTapped(); }));
    WatchEarlyOffer();
    WatchBeds();
}

void FarmTimers::Tick() {
    Countdown::Advance(_game.CurrentLocation.RainTimer, 1);
    Countdown::Advance(_game.CurrentLocation.FixHarvestTimer, 1);
    Countdown::Advance(_game.Player.SunTimer, 1);
    if (!_game.IsMainLocation()) return;
    Countdown::Advance(_game.Player.OfferTimer, 1);
    Countdown::Advance(_game.Player.RainbowTimer, 1);
    Countdown::Advance(_game.Player.PayDayTimer, 1);
}

void FarmTimers::OnReward(AdPlacement placement) {
    const auto& settings = _game.settings;
    const auto& rain = _game.CurrentLocation.RainTimer;
    switch (placement) {
    case AdPlacement::cloud:
        return rain.Set(std::min(rain.Value() + settings.RainDuration, settings.MaxRainDuration));
    case AdPlacement::sun: // when the ad's own screen is gone
        return _game.Farm->Add(Kiln::AfterFrames(2).Subscribe([this](std::int64_t) {
            _game.Player.SunTimer.Set(_game.settings.SunDuration);
            _sunCooldown.MarkWatched();
        }));
    case AdPlacement::bird:
        return _bird.BirdAdFinished();
    case AdPlacement::payday:
        return _game.Player.PayDayTimer.Set(settings.PayDayTime);
    default:
        return;
    }
}

// With the last bed that it takes, the tractor goes to the workshop. Those that the save brings are there
// already.
void FarmTimers::WatchBeds() {
    _game.Farm->Add(_game.Plots.UnlockedPlots.Count().Distinct().Skip(1).Subscribe([this](std::size_t open) {
        if (open == static_cast<std::size_t>(_prestige.HarvestRequirement.Value())) StartFixingHarvest();
    }));
}

void FarmTimers::StartFixingHarvest() { _game.CurrentLocation.FixHarvestTimer.Set(24 * 60 * 60); }

void FarmTimers::playerTapped() {
    auto& player = _game.Player;
    ++player.TapsInHarvest;
    ++player.TapsInSession;
    player.TapsInLifetime.Set(player.TapsInLifetime.Value() + 1);
}

// The early offer follows the first sun: once its coins are claimed, or once the player has left it.
void FarmTimers::WatchEarlyOffer() {
    if (!IAPManager::Find(_game.settings.EarlyOfferBundleId)) return;
    const auto sunIsOver = _game.UI->MenuExits.Filter(std::mem_fn(&MenuExit::EndsSun));
    const auto isDue =
        Kiln::CombineLatest(_game.CurrentLocation.PlayerGoalStep, _game.Player.HasSeenEarlyBundleOffer,
                            sunIsOver, [](int step, bool seen, const MenuExit&) {
                                return step == NumberOf(TutorialStep::unlock_blueberries) && !seen;
                            });
    _game.Farm->Add(_popups.AskForOffer({.Name = "EarlyOffer", .IsDue = isDue, .Menu = Menu::EarlyOfferPopup},
                                        PopupHost::HasNoIcon));
}

} // namespace Quorvel::Tillwick
