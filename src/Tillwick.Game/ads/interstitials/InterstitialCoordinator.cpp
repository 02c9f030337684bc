#include "Tillwick.Game/ads/interstitials/InterstitialCoordinator.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Random.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/interstitials/ActiveInterstitialCampaign.h"
#include "Tillwick.Game/ads/interstitials/InterstitialCheckOrder.h"
#include "Tillwick.Game/ads/interstitials/InterstitialSessionClock.h"
#include "Tillwick.Game/ads/interstitials/InterstitialStateRepository.h"
#include "Tillwick.Game/cloud/config/ReloadBlockers.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

using Config = InterstitialAdsConfig;

static const Config* ConfigOf(const Campaign::Pointer& campaign) {
    return campaign ? &campaign->As<Config>() : nullptr;
}

static int CooldownOf(const Campaign::Pointer& campaign) {
    return campaign ? ConfigOf(campaign)->CooldownSeconds : Config::DefaultCooldownSeconds;
}

void InterstitialCoordinator::Initialize() {
    // What has happened to an ad meanwhile is told on the next tick, right before it would be given up.
    _subscriptions.Add(_ads.AttachInterstitialSink(*this));
    _subscriptions.Add(Kiln::MainThread().After(0, [this] { GiveUpLeftover(); }));
    const auto leftover = _states.Load(nullptr).AdOnScreen;
    if (leftover && _ads.IsInterstitialAttemptInFlight(leftover->AttemptId)) HoldScreen(leftover->AttemptId);
    _subscriptions.Add(Kiln::Timer(0, 10).Subscribe([this](std::int64_t) { RefreshDemand(); }));
}

void InterstitialCoordinator::GiveUpLeftover() {
    const auto campaign = _campaigns.Find();
    auto state = _states.Load(campaign.get());
    if (!state.AdOnScreen || _ads.IsInterstitialAttemptInFlight(state.AdOnScreen->AttemptId) ||
        _states.WritesSuppressed())
        return;
    state.AdOnScreen.reset();
    state.Cooldown = {_time.NowTicks(), CooldownOf(campaign)};
    _states.Save(campaign.get(), state);
}

// Who has paid never sees an ad, so none is loaded.
void InterstitialCoordinator::RefreshDemand() {
    const auto campaign = _campaigns.Find();
    const bool isWanted = campaign && ConfigOf(campaign)->IsAnyEnabled() && !_checks.IsNoAdsActive() &&
                          !_checks.HasOtherPurchase();
    _isDemanded = isWanted || _isDemandPinned;
    _ads.SetInterstitialDemand(*_isDemanded);
}

void InterstitialCoordinator::PinDemand() {
    _isDemandPinned = true;
    RefreshDemand();
}

std::string InterstitialCoordinator::DescribeDemand() const {
    const std::string demand = !_isDemanded ? "unset" : *_isDemanded ? "on" : "off";
    return demand + (_isDemandPinned ? " (pinned by debug)" : "");
}

// Showing

Kiln::Stream<bool> InterstitialCoordinator::ShowIfAllowed(AdPlacement placement) {
    const auto campaign = _campaigns.Find();
    const auto* config = ConfigOf(campaign);
    const auto state = _states.Load(campaign.get());
    _states.Keep(campaign.get(), state); // the day's limit stands from now on
    const auto reason = _checks.FirstFailure(placement, config, state);
    if (!reason || *reason >= InterstitialSkipReason::SessionProtection)
        _clock.FixProtection(config->SessionProtectionSeconds);
    return reason ? Kiln::Just(true) : Launch(placement);
}

Kiln::OneShot<bool> InterstitialCoordinator::Launch(AdPlacement placement) {
    _isOver = Kiln::OneShot<bool>();
    const auto isOver = _isOver;
    const InterstitialAttempt attempt{Kiln::NewGuid(), placement};
    if (!_ads.TryShowInterstitial(attempt)) {
        isOver.Set(true);
        return isOver;
    }
    HoldScreen(attempt.Id);
    const auto campaign = _campaigns.Find();
    auto state = _states.Load(campaign.get());
    state.LastAttempt = {attempt.Id, Kiln::EnumText(placement), state.CycleIndex};
    state.AdOnScreen = state.LastAttempt;
    _states.Save(campaign.get(), state);
    return isOver;
}

void InterstitialCoordinator::HoldScreen(const std::string& attemptId) {
    _heldAttemptId = attemptId;
    _reloadLease = _blockers.Acquire("Interstitial");
    if (_uiState.MenuOpen.Value() == Menu::None) _uiState.MenuOpen.Set(Menu::InterstitialAd);
}

void InterstitialCoordinator::ReleaseScreen() {
    _heldAttemptId.clear();
    _reloadLease.End();
    if (_uiState.MenuOpen.Value() == Menu::InterstitialAd) _uiState.MenuOpen.Set(Menu::None);
    _isOver.Set(true);
}

// What the ad service tells. It tells again what isn't taken.

bool InterstitialCoordinator::OnInterstitialDisplayed(const InterstitialAttempt& attempt) {
    if (_states.WritesSuppressed()) return false;
    Displayed.Publish(attempt);
    return true;
}

bool InterstitialCoordinator::OnInterstitialImpression(const InterstitialImpression& impression) {
    if (_states.WritesSuppressed()) return false;
    CountImpression(impression);
    Watched.Publish(impression);
    return true;
}

// An ad counts for the day on which it was launched.
void InterstitialCoordinator::CountImpression(const InterstitialImpression& impression) {
    const auto campaign = _campaigns.Find();
    auto state = _states.Load(campaign.get());
    const auto& last = state.LastAttempt;
    if (!campaign || !ConfigOf(campaign)->IsEnabled(impression.Placement) || !last ||
        last->AttemptId != impression.AttemptId || last->CycleIndex != state.CycleIndex)
        return;
    ++state.ImpressionsInCycle;
    _states.Save(campaign.get(), state);
}

bool InterstitialCoordinator::OnFullScreenAdEnded(const FullScreenAdEnd& end) {
    const bool isTaken = !_states.WritesSuppressed();
    if (isTaken) RecordEnd(end);
    if (end.AttemptId == _heldAttemptId) ReleaseScreen(); // in any case
    return isTaken;
}

// Also an ad that pays is one.
void InterstitialCoordinator::RecordEnd(const FullScreenAdEnd& end) {
    const auto campaign = _campaigns.Find();
    auto state = _states.Load(campaign.get());
    if (!state.Cooldown || state.Cooldown->StartUtc < end.EndedUtc.Ticks())
        state.Cooldown = {end.EndedUtc.Ticks(), CooldownOf(campaign)};
    if (!state.AdOnScreen || state.AdOnScreen->AttemptId != end.AttemptId)
        return _states.Keep(campaign.get(), state);
    state.AdOnScreen.reset();
    _states.Save(campaign.get(), state);
}

} // namespace Quorvel::Tillwick
