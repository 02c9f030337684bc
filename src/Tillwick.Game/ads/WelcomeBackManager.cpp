/*
 * Asks for a greeting popup when the session start calls for one, and doubles the uncollected
 * crops when a welcome ad pays out. The popup's button streams combine the cooldown, the daily
 * limit, the ad's readiness and the connection. A tap on the double button only requests the
 * reward; the doubling waits for RewardEarned, so it runs the same way with or without a real ad.
 * Initialize must run before any of these events can be handled.
 */
#include "Tillwick.Game/ads/WelcomeBackManager.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Core/numbers/RollingValues.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/ads/IWelcomeAdCooldown.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/SessionStartService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/season/DailyDoubles.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"
#include "Tillwick.Game/ui/popups/PayDayMenus.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<WelcomeBackManager> listed;

void WelcomeBackManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<WelcomeBackManager>(info)
        .Member("GoldEarned", &WelcomeBackManager::GoldEarned)
        .Member("DoubleButton", &WelcomeBackManager::DoubleButton)
        .Member("AdLoading", &WelcomeBackManager::AdLoading)
        .Member("CollectButton", &WelcomeBackManager::CollectButton)
        .Operation("DoubleButtonClicked", &WelcomeBackManager::DoubleButtonClicked)
        .Operation("TillwickButtonClicked", &WelcomeBackManager::TillwickButtonClicked)
        .Operation("ShowNewUpdateInfo", &WelcomeBackManager::ShowNewUpdateInfo);
}

WelcomeBackManager::WelcomeBackManager(GameService& game, const SessionStartService& sessionStart,
                                       IRewardedAdLauncher& ads, IWelcomeAdCooldown& cooldown,
                                       const IConnectivityService& connectivity, DailyDoubles& doubles,
                                       PopupHost& popups, const UIState& uiState)
    : _game(game), _sessionStart(sessionStart), _ads(ads), _cooldown(cooldown), _connectivity(connectivity),
      _doubles(doubles), _popups(popups), _uiState(uiState) {}

void WelcomeBackManager::Initialize() {
    auto& farm = *_game.Farm;
    const auto& location = _game.CurrentLocation;
    // A player who hasn't begun the tutorial counts as having seen the current version.
    if (location.PlayerGoalStep.Value() == TutorialStepRules::NotStartedStep)
        _game.Player.LastSeenGameVersion.Set(Kiln::ApplicationFacts::Current().version);
    farm.Add(
        _sessionStart.ShowWelcomeBack.Filter(RXExt::IsTrue).Subscribe([this](bool) { ShowWelcomePopUp(); }));
    farm.Add(_sessionStart.ShowPayday.Filter(RXExt::IsTrue).Subscribe([this](bool) { ShowPaydayPopup(); }));
    // The launcher reports rewards of all placements on one stream, so without this filter an ad
    // for the bird would double the coins too.
    farm.Add(_ads.RewardEarned()
                 .Filter([](AdPlacement placement) { return placement == AdPlacement::welcome; })
                 .Subscribe([this](AdPlacement) { DoubleEarningsAdWatched(); }));
    // Once the player has earned more than the doubled coins, doublings are counted from 0 again.
    farm.Add(location.GenerationLifeTimeEarnings.Subscribe([this, &location](BigDouble earnings) {
        // While nothing is stacked there is nothing to reset. Earnings equal to the target don't
        // reset yet; they must exceed it.
        if (location.DailyDoublesStacked.Value() > 0 &&
            earnings > location.DailyDoubleLifetimeProfitTarget.Value())
            _doubles.ResetDailyDoubleCounters();
    }));
}

// Gives both popups the same urgency. _greeting holds only the subscription of the latest request.
void WelcomeBackManager::Greet(PopupRequest popup) {
    popup.Urgency = PopupUrgency::Greeting;
    _greeting = _popups.Ask(std::move(popup));
}

// If the popup is still open from an earlier return, it stays open, and includes what has grown since.
void WelcomeBackManager::ShowWelcomePopUp() {
    if (_uiState.MenuOpen.Value() != Menu::welcomeBackPopup)
        Greet({.Name = "WelcomeBack", .Menu = Menu::welcomeBackPopup});
}

void WelcomeBackManager::ShowPaydayPopup() {
    auto& menus = PayDayMenus::Of(_game);
    if (menus.IsPayDayImminentMenuOpen()) return;
    // The request is due only while the payday timer is at 0. Opening goes through the payday
    // menus instead of a plain menu id.
    Greet({.Name = "Payday",
           .IsDue = _game.Player.PayDayTimer.Map([](float left) { return left == 0; }),
           .Open = [&menus] { menus.OpenPayDayImminentMenuFromStartUp(); }});
}

void WelcomeBackManager::ShowNewUpdateInfo() { _game.UI->OpenMenu(Menu::WhatsNewPopup); }

// Shows the total minus the part still to roll. Outside a doubling that part is 0, so the plain
// total is shown.
Kiln::Stream<std::string> WelcomeBackManager::GoldEarned() const {
    return Kiln::CombineLatest(
        _game.Plots.NotCollected, RXExt::ToRollingObservable(_stillToRoll, 0, 2),
        [](BigDouble all, BigDouble toRoll) { return PlayerNumbers::Amount(all - toRoll); });
}

// Whether doubling is permitted at all, regardless of whether an ad is loaded. The three button
// streams share this condition, so a new limit belongs here.
Kiln::Stream<bool> WelcomeBackManager::MayDouble() const {
    return RXExt::And(_cooldown.Available(), RXExt::Not(_doubles.CurrentLocationDailyDoubleAbused));
}

Kiln::Stream<bool> WelcomeBackManager::DoubleButton() const {
    return RXExt::And(MayDouble(), _ads.EntryReady());
}

// DoubleButton and AdLoading split MayDouble by the ad's readiness, so they are never both wanted,
// and neither is once doubling is not permitted.
Kiln::Stream<bool> WelcomeBackManager::AdLoading() const {
    return RXExt::And(MayDouble(), RXExt::Not(_ads.EntryReady()));
}

// Offline, collecting is offered even while an ad is loading, as the wait might not end. Online,
// it appears only when doubling is not permitted.
Kiln::Stream<bool> WelcomeBackManager::CollectButton() const {
    return RXExt::Not(RXExt::And(MayDouble(), _connectivity.InternetConnectionAvailable()));
}

void WelcomeBackManager::DoubleButtonClicked() { _ads.RequestReward(AdPlacement::welcome); }

void WelcomeBackManager::TillwickButtonClicked() { _game.UI->closeMenus("TillwickButton"); }

// With 100 coins uncollected, 100 is kept as still to roll and the crops grow to 200, so the
// number starts from 200 - 100 = 100. Setting the rest to 0 then lets it climb to 200.
void WelcomeBackManager::DoubleEarningsAdWatched() {
    auto& location = _game.CurrentLocation;
    // Must be read before the crops are doubled, as it stands for the amount that the doubling
    // adds.
    _stillToRoll.Set(_game.Plots.NotCollected.Value());
    for (const auto& plot : _game.Plots.UnlockedPlots) {
        auto& crop = plot->State->AccumulatedCrop;
        crop.Set(crop.Value() * 2);
    }
    _stillToRoll.Set(BigDouble::ZERO);
    // Read after the doubling, so the target includes the added coins: 1000 earned so far and 200
    // now uncollected give a target of 1200.
    location.DailyDoubleLifetimeProfitTarget.Set(location.GenerationLifeTimeEarnings.Value() +
                                                 _game.Plots.NotCollected.Value());
    location.DailyDoublesStacked.Set(location.DailyDoublesStacked.Value() + 1);
    // Starts the cooldown only once the reward was earned, so a request that brings no reward
    // costs the player nothing.
    _cooldown.MarkWatched();
}

} // namespace Quorvel::Tillwick
