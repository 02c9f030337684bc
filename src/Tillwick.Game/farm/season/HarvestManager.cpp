#include "Tillwick.Game/farm/season/HarvestManager.h"

#include "Kiln/base/Log.h"
#include "Kiln/base/Random.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Audio/RisingSound.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/ads/interstitials/HarvestPrestigeGate.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotHarvest.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/season/CartAnimator.h"
#include "Tillwick.Game/farm/season/HarvestCart.h"
#include "Tillwick.Game/farm/season/HarvestForecast.h"
#include "Tillwick.Game/farm/season/HarvestPostEventUIAnim.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/season/TractorAnimator.h"
#include "Tillwick.Game/farm/timeskip/TimeSkipService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/LocalizeKey.h"
#include "Tillwick.Game/texts/TimeInWords.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HarvestManager> listed;

void HarvestManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HarvestManager>(info)
        .Field("TractorAnimator", &HarvestManager::_tractor)
        .Field("TractorSlerps", &HarvestManager::_cart)
        .Field("HarvestDoneMenu", &HarvestManager::_doneMenu)
        .Field("UIAnim", &HarvestManager::_results)
        .Field("EventSlerps", &HarvestManager::_eventSlerps)
        .Member("Available", &HarvestManager::Available)
        .Member("Locked", &HarvestManager::Locked)
        .Member("FixingHarvesting", &HarvestManager::FixingHarvesting)
        .Member("WatchToFixTimerText", &HarvestManager::WatchToFixTimerText)
        .Member("IsNews", &HarvestManager::IsNews)
        .Member("HarvestAdFailed", &HarvestManager::HarvestAdFailed)
        .Member("HarvestEventOnGoing", &HarvestManager::HarvestEventOnGoing)
        .Member("PrestigeTriggered", &HarvestManager::PrestigeTriggered)
        .Member("Harvesting", &HarvestManager::Harvesting)
        .Member("FullCart", &HarvestManager::FullCart)
        .Member("Progress", &HarvestManager::Progress)
        .Member("ShowsResults", &HarvestManager::ShowsResults)
        .Member("SlerpTrigger", &HarvestManager::SlerpTrigger)
        .Member("HarvestResultsFinished", &HarvestManager::HarvestResultsFinished)
        .Operation("OpenMenu", &HarvestManager::OpenMenu)
        .Operation("ViewToStart", &HarvestManager::ViewToStart)
        .Operation("StartHarvestEvent", &HarvestManager::StartHarvestEvent)
        .Operation("ClaimHarvestProfits", &HarvestManager::ClaimHarvestProfits);
}

// Not in OnStart, because views subscribe to these properties as soon as they are created.
void HarvestManager::Init() {
    const auto& isEnough = _prestige->HasEnoughPlots;
    const auto& market = _game->Player.Features->Market;
    Available.Follow(RXExt::And(isEnough, market));
    Locked.Follow(RXExt::And(RXExt::Not(isEnough), market));
    FixingHarvesting.Follow(Countdown::IsRunning(_game->CurrentLocation.FixHarvestTimer));
}

void HarvestManager::OnStart() {
    Add(Available.First(RXExt::IsTrue).Subscribe([this](bool) {
        _step.Set(PrestigeOrder::PrestigeAvail);
        _tractor->SetTrigger("harvestActivated");
    }));
    FollowForecast();
    // Unlocking the last bed that a harvest requires starts a repair of the tractor. Not in Init: saved beds
    // aren't unlocked there yet, so each load of the farm would start one.
    Add(_game->Plots.UnlockedPlots.Count().Distinct().Skip(1).Subscribe([this](std::size_t open) {
        if (open == static_cast<std::size_t>(_prestige->HarvestRequirement.Value())) StartFixingHarvest();
    }));
}

// Before the harvest

void HarvestManager::FollowForecast() {
    // Asked only every two seconds, because each coin changes the forecast. The sun's coins are missing in it
    // until they are claimed.
    const auto isWorthIt =
        Kiln::Interval(2)
            .StartWith(0)
            .Filter([this](std::int64_t) { return !_game->UI->SunHidesHud.Value(); })
            .Map([this](std::int64_t) { return _forecast->IsWorthItWith(BigDouble::ZERO); });
    const auto isReady = RXExt::And(Available, RXExt::Not(FixingHarvesting));
    Add(RXExt::And(isReady, isWorthIt).Distinct().Subscribe([this](bool isNews) {
        IsNews.Set(isNews && _uiState->MenuOpen.Value() != Menu::generationsMenu);
    }));
}

void HarvestManager::StartFixingHarvest() { _game->CurrentLocation.FixHarvestTimer.Set(24 * 60 * 60); }

Kiln::Stream<std::string> HarvestManager::WatchToFixTimerText() const {
    return _game->CurrentLocation.FixHarvestTimer.Map([&texts = *_texts](float seconds) {
        return texts.Text(LocalizeKey::RudolfTimer, {TimeInWords(texts, static_cast<std::int64_t>(seconds))});
    });
}

void HarvestManager::OpenMenu() {
    if (!Available.Value() || _onGoing.Value()) return; // the tractor can be tapped at any time
    IsNews.Set(false);
    _game->UI->OpenMenu(Menu::generationsMenu);
}

void HarvestManager::ViewToStart() {
    if (_rewardedAds->EntryReady().Value()) return RequestRepair();
    const bool isOnline = _connectivity->InternetConnectionAvailable().Value();
    isOnline ? _game->UI->ShowAdNotAvailable() : _game->UI->ShowAdNoInternetPopUp();
    HarvestAdFailed.Publish(isOnline ? HarvestAdFailedResult::NoInventory
                                     : HarvestAdFailedResult::NoInternet);
}

// If another farm is shown when the ad ends, that one isn't harvested: the subscription has ended.
void HarvestManager::RequestRepair() {
    _repair = _rewardedAds->RewardEarned()
                  .First([](AdPlacement placement) { return placement == AdPlacement::tractor; })
                  .Subscribe([this](AdPlacement) {
                      _game->CurrentLocation.FixHarvestTimer.Set(0);
                      StartHarvestEvent();
                  });
    _rewardedAds->RequestReward(AdPlacement::tractor);
}

// During the harvest

void HarvestManager::StartHarvestEvent() {
    if (_onGoing.Value() || _game->Plots.UnlockedPlots.Empty()) return;
    _timeSkip->EndWait();
    _onGoing.Set(true);
    // An open menu hides the farm. Not closed earlier, or thanks that wait for the end of planting would
    // cover the harvest.
    _game->UI->closeMenus("HarvestStarted");
    _game->UI->OpenMenu(Menu::None); // closes pages, too
    for (const auto& plot : _game->Plots.UnlockedPlots.Items()) {
        auto& harvest = *plot->Get<PlotHarvest>();
        harvest.StartHarvest();
        ++_bedsLeft;
        Add(harvest.Harvesting.First(RXExt::IsFalse).Subscribe([this](bool) {
            if (--_bedsLeft == 0) Play(ShowEndPopup());
        }));
    }
    SellCrops();
    Harvesting.Set(true);
    _tractor->SetTrigger("Harvest");
}

// Pays for the ripe crop on the beds, which the player can't collect any more.
void HarvestManager::SellCrops() {
    BigDouble coins;
    for (const auto& plot : _game->Plots.UnlockedPlots)
        coins += plot->TakeCrop();
    if (coins > 0) _rewards->GiveReward({RewardType::addToCoins, coins}, IncomeType::Plot);
}

void HarvestManager::SlerpToTractor(const PlotManager& plot) {
    const auto all = _game->Plots.UnlockedPlots.Size() * PlotHarvest::swipes;
    Progress.Set(static_cast<float>(++_swipes) / static_cast<float>(all));
    _cart->Throw(plot);
    FullCart.Set(true);
}

Kiln::Routine HarvestManager::ShowEndPopup() {
    Harvesting.Set(false);
    _tractor->SetTrigger("Cheer");
    co_await Kiln::Seconds(1.4);
    _doneMenu->SetActive(true);
}

// After the harvest

void HarvestManager::ClaimHarvestProfits() {
    if (!_doneMenu->IsSetActive()) return;
    _doneMenu->SetActive(false);
    _step.Set(PrestigeOrder::PrestigeEnd);
    _reloadLease = _reloadBlockers->Acquire("Harvest");
    RequestHarvestAd();
    Play(EndHarvestEvent());
}

void HarvestManager::RequestHarvestAd() {
    _adDone.Set(false);
    Add(HarvestPrestigeGate::RequestAd(*_interstitials, [this] { _adDone.Set(true); }));
}

Kiln::Routine HarvestManager::EndHarvestEvent() {
    _tractor->SetTrigger("Tractorfull");
    co_await Kiln::Seconds(1.5);
    if (!_adDone.Value()) {
        co_await Kiln::Signal<bool>(_adDone.First(RXExt::IsTrue));
        if (_game->ReloadingMain) {
            Debug::LogWarning("[Interstitial] harvest prestige skipped: Main is already reloading");
            co_return;
        }
    }
    SellCrops(); // time away since the sweep may have added crop
    _prestige->DoPrestige();
}

void HarvestManager::ShowHarvestEndEventAfterLoad() {
    _game->UI->ToggleButtons(false);
    _seedsOnTractor.Set(_game->arguments.SeedsOfHarvest);
    Play(BringSeeds());
}

// Begins once the clouds are gone.
Kiln::Routine HarvestManager::BringSeeds() {
    co_await Kiln::Signal<bool>(_game->SceneStarted());
    FullCart.Set(true);
    _step.Set(PrestigeOrder::PrestigePost);
    if (_game->IsMainLocation())
        _tractor->SetTrigger("TractorSeedEntry"); // calls PourSeeds on arrival
    else
        Play(EventHarvest());
}

Kiln::Routine HarvestManager::EventHarvest() {
    const auto* cart = Kiln::Engine::Current().world.FindComponent<JungleCartAnimator>();
    co_await Kiln::Seconds(cart ? cart->SecondsOfWay : 0);
    PourSeeds();
}

Kiln::Routine HarvestManager::Pour() {
    constexpr double seconds = 2.5;
    ShowsResults.Set(true);
    co_await Kiln::Frames(2); // until the result is shown
    _results->AnimationStartEvent();
    const auto& clock = Kiln::Engine::Current().clock;
    const double start = clock.Time();
    const auto showPoured = [this](float share) {
        _seedsOnTractor.Set(_game->arguments.SeedsOfHarvest * (1 - share));
    };
    while (clock.Time() < start + seconds) {
        _slerpTrigger.Publish(true);
        // The counter rises when these seeds arrive.
        const auto share = static_cast<float>((clock.Time() - start) / seconds);
        Add(Kiln::Timer(_eventSlerps->time).Subscribe([=](std::int64_t) { showPoured(share); }));
        co_await Kiln::Seconds(Kiln::Random::Shared().Between(0.01F, 0.1F));
    }
    FullCart.Set(false);
    co_await Kiln::Seconds(_eventSlerps->time);
    showPoured(1);
    Play(HarvestEndWait());
}

void HarvestManager::SlerpSeed(Kiln::Vector3 from) {
    _eventSlerps->SlerpFromWorld(from);
    _eventSlerps->Get<RisingSound>()->Play();
}

Kiln::Routine HarvestManager::HarvestEndWait() {
    const bool isMain = _game->IsMainLocation();
    if (isMain) {
        _tractor->SetTrigger("TractorSeedIdle");
        co_await Kiln::Seconds(0.6); // until the tractor has made room for the buttons
    } else {
        co_await Kiln::Seconds(2.5);
        _step.Set(PrestigeOrder::PrestigePostEnd);
    }
    _game->UI->ToggleButtons(true);
    co_await Kiln::Seconds(3);
    if (isMain) _tractor->SetTrigger("TractorSeedExit");
    ShowsResults.Set(false);
    _resultsFinished.Publish(true);
}

} // namespace Quorvel::Tillwick
