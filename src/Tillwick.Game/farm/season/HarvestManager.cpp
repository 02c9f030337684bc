#include "Tillwick.Game/farm/season/HarvestManager.h"

#include "Kiln/base/Log.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/cloud/config/ReloadBlockers.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/plots/PlotHarvest.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/HarvestCart.h"
#include "Tillwick.Game/farm/season/Prestige.h"
#include "Tillwick.Game/farm/season/TractorAnimator.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/LocalizeKey.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/parts/DurationTexts.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HarvestManager> listed;

// Less than a whole one is none.
static std::string WithPlus(BigDouble amount) {
    return "+" + PlayerNumbers::Amount(amount < 1 ? BigDouble::ZERO : amount);
}

void HarvestManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HarvestManager>(info)
        .Field("Tractor", &HarvestManager::_tractor)
        .Field("Cart", &HarvestManager::_cart)
        .Field("HarvestDoneMenu", &HarvestManager::_doneMenu)
        .Member("Available", &HarvestManager::Available)
        .Member("Locked", &HarvestManager::Locked)
        .Member("FixingHarvesting", &HarvestManager::FixingHarvesting)
        .Member("WatchToFixTimerText", &HarvestManager::WatchToFixTimerText)
        .Member("NextPoints", &HarvestManager::NextPoints)
        .Member("NextBenefit", &HarvestManager::NextBenefit)
        .Member("IsNews", &HarvestManager::IsNews)
        .Member("HarvestEventOnGoing", &HarvestManager::HarvestEventOnGoing)
        .Member("Harvesting", &HarvestManager::Harvesting)
        .Member("Progress", &HarvestManager::Progress)
        .Member("ShowsResults", &HarvestManager::ShowsResults)
        .Operation("OpenMenu", &HarvestManager::OpenMenu)
        .Operation("ViewToStart", &HarvestManager::ViewToStart)
        .Operation("StartHarvestEvent", &HarvestManager::StartHarvestEvent)
        .Operation("ClaimHarvestProfits", &HarvestManager::ClaimHarvestProfits);
}

// Views follow these as soon as they are created.
void HarvestManager::Init() {
    const auto isEnough = Kiln::CombineLatest(
        _game->Plots.UnlockedPlots.Count(), _prestige->HarvestRequirement,
        [](std::size_t open, int required) { return open >= static_cast<std::size_t>(required); });
    const auto& market = _game->Player.Features->Market;
    Available.Follow(
        Kiln::CombineLatest(isEnough, market, [](bool enough, bool known) { return enough && known; }));
    Locked.Follow(
        Kiln::CombineLatest(isEnough, market, [](bool enough, bool known) { return !enough && known; }));
    FixingHarvesting.Follow(Countdown::IsRunning(_game->CurrentLocation.FixHarvestTimer));
}

void HarvestManager::OnStart() {
    Add(Available.First([](bool available) { return available; }).Subscribe([this](bool) {
        _tractor->SetTrigger("harvestActivated");
    }));
    const auto isReady = Kiln::CombineLatest(
        Available, FixingHarvesting, [](bool available, bool fixing) { return available && !fixing; });
    Add(isReady.Distinct().Skip(1).Subscribe([this](bool ready) { IsNews.Set(ready); }));
}

// Before it

Kiln::Stream<std::string> HarvestManager::WatchToFixTimerText() const {
    return _game->CurrentLocation.FixHarvestTimer.Map([&texts = *_texts](float seconds) {
        return texts.Text(LocalizeKey::RudolfTimer, {formatSeconds(seconds)});
    });
}

Kiln::Stream<std::string> HarvestManager::NextPoints() const {
    return _prestige->SeedsAvailable.Map(WithPlus);
}

Kiln::Stream<std::string> HarvestManager::NextBenefit() const {
    return Kiln::CombineLatest(_game->CurrentLocation.PrestigePoints, _prestige->SeedsAvailable,
                               [&factors = *_factors](BigDouble owned, BigDouble more) {
                                   const auto times = factors.PrestigeMultiplier(owned + more) /
                                                      factors.PrestigeMultiplier(owned);
                                   return "×" + PlayerNumbers::Amount(times);
                               });
}

void HarvestManager::OpenMenu() {
    if (!Available.Value() || _onGoing.Value()) return; // the tractor can be tapped at any time
    IsNews.Set(false);
    _game->UI->OpenMenu(Menu::generationsMenu);
}

void HarvestManager::ViewToStart() {
    if (_rewardedAds->entryReady().Value())
        _rewardedAds->RequestReward(AdPlacement::tractor);
    else if (_connectivity->InternetConnectionAvailable().Value())
        _game->UI->ShowAdNotAvailable();
    else
        _game->UI->ShowAdNoInternetPopUp();
}

// While the finger sweeps

void HarvestManager::StartHarvestEvent() {
    if (_onGoing.Value() || _game->Plots.UnlockedPlots.Empty()) return;
    // An open menu hides the farm.
    _game->UI->closeMenus("HarvestStarted");
    _onGoing.Set(true);
    for (const auto& plot : _game->Plots.UnlockedPlots.Items()) {
        auto& harvest = *plot->Get<PlotHarvest>();
        harvest.StartHarvest();
        ++_bedsLeft;
        Add(harvest.Harvesting.First([](bool goesOn) { return !goesOn; }).Subscribe([this](bool) {
            if (--_bedsLeft == 0) Play(ShowEndPopup());
        }));
    }
    Harvesting.Set(true);
    _tractor->SetTrigger("Harvest");
}

void HarvestManager::FlyToTractor(const PlotManager& plot) {
    const auto all = _game->Plots.UnlockedPlots.Size() * PlotHarvest::swipes;
    Progress.Set(static_cast<float>(++_swipes) / static_cast<float>(all));
    _cart->Throw(plot);
}

Kiln::Routine HarvestManager::ShowEndPopup() {
    Harvesting.Set(false);
    _tractor->SetTrigger("Cheer");
    co_await Kiln::Seconds(1.4);
    _doneMenu->SetActive(true);
}

// After it

void HarvestManager::ClaimHarvestProfits() {
    if (!_doneMenu->IsSetActive()) return;
    _doneMenu->SetActive(false);
    _reloadLease = _reloadBlockers->Acquire();
    RequestHarvestAd();
    Play(EndHarvestEvent());
}

void HarvestManager::RequestHarvestAd() {
    _adDone.Set(false);
    const auto done = [this] { _adDone.Set(true); };
    Add(Kiln::Defer([this] { return _interstitials->ShowIfAllowed(AdPlacement::harvestResults); })
            .Subscribe([](bool) {},
                       [done](const std::exception_ptr& error) {
                           Kiln::LogError("the ad after a harvest", error);
                           done();
                       },
                       done));
}

Kiln::Routine HarvestManager::EndHarvestEvent() {
    _tractor->SetTrigger("Tractorfull");
    co_await Kiln::Seconds(1.5);
    if (!_adDone.Value()) {
        co_await Kiln::Signal<bool>(_adDone.First([](bool done) { return done; }));
        if (_game->ReloadingMain) {
            Debug::LogWarning("[Interstitial] harvest prestige skipped: Main is already reloading");
            co_return;
        }
    }
    _prestige->DoPrestige();
}

void HarvestManager::ShowHarvestEndEventAfterLoad() {
    _game->UI->ToggleButtons(false);
    _seedsOnTractor.Set(_game->arguments.SeedsOfHarvest);
    Play(BringSeeds());
}

// Once the clouds are gone.
Kiln::Routine HarvestManager::BringSeeds() {
    co_await Kiln::Signal<bool>(_game->SceneStarted());
    _tractor->SetTrigger("TractorSeedEntry");
}

void HarvestManager::PourSeeds(float share) {
    _seedsOnTractor.Set(_game->arguments.SeedsOfHarvest * (1 - share));
}

void HarvestManager::HarvestEndAnimationEnd() { Play(HarvestEndWait()); }

Kiln::Routine HarvestManager::HarvestEndWait() {
    _game->UI->ToggleButtons(true);
    co_await Kiln::Seconds(3);
    _tractor->SetTrigger("TractorSeedExit");
    ShowsResults.Set(false);
    _resultsFinished.Publish(true);
}

} // namespace Quorvel::Tillwick
