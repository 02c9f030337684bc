#include "Tillwick.Game/ads/interstitials/InterstitialDebug.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/interstitials/ActiveInterstitialCampaign.h"
#include "Tillwick.Game/ads/interstitials/InterstitialCheckOrder.h"
#include "Tillwick.Game/ads/interstitials/InterstitialCoordinator.h"
#include "Tillwick.Game/ads/interstitials/InterstitialSessionClock.h"
#include "Tillwick.Game/ads/interstitials/InterstitialStateRepository.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::Format;

namespace {

const char* YesNo(bool value) { return value ? "yes" : "no"; }

std::string FormatUtc(std::int64_t ticks) { return Kiln::DateTime(ticks).ToString("yyyy-MM-dd HH:mm:ss"); }

std::string FormatCountdown(Kiln::TimeSpan span) {
    const std::string days = span.Days() > 0 ? std::to_string(span.Days()) + "d " : "";
    return days + Format("{0:D2}:{1:D2}:{2:D2}", span.Hours(), span.Minutes(), span.Seconds());
}

std::string FormatRecord(const std::optional<InterstitialAttemptRecord>& record) {
    return record ? Format("{0} {1} (day {2})", record->Placement, record->AttemptId, record->CycleIndex)
                  : "none";
}

} // namespace

std::string InterstitialDebug::DebugStatus() const {
    const auto campaign = _campaigns.Find();
    const auto* config = campaign ? &campaign->As<InterstitialAdsConfig>() : nullptr;
    const auto state = _states.Load(campaign.get());
    return Settings(config) + "\n" + PlayerValues(config, state) + "\n" + Placements(config, state);
}

std::string InterstitialDebug::Settings(const InterstitialAdsConfig* config) const {
    const std::string title = "== SETTINGS (Kestrun campaign) ==\n";
    if (!config) return title + "  Campaign: none (inject one in Campaigns > Ads)\n";
    std::string tiers;
    for (const auto& tier : config->DailyCapTiers)
        tiers += Format("{0}start_day {1} cap {2}", tiers.empty() ? "" : ", ", tier.StartDay, tier.Cap);
    return title +
           Format("  goals_enabled {0}, career_enabled {1}, harvest_enabled {2}\n",
                  YesNo(config->GoalsEnabled), YesNo(config->CareerEnabled), YesNo(config->HarvestEnabled)) +
           "  daily_cap_tiers: " + tiers + "\n" +
           Format("  session_protection_seconds {0}\n", config->SessionProtectionSeconds) +
           Format("  cooldown_seconds {0}\n", config->CooldownSeconds);
}

std::string InterstitialDebug::PlayerValues(const InterstitialAdsConfig* config,
                                            const InterstitialState& state) const {
    return "== PLAYER VALUES ==\n" + Day(config) + Allowance(state) +
           Format("  non-No Ads purchase {0}, No Ads active {1}\n", YesNo(_checks.HasOtherPurchase()),
                  YesNo(_checks.IsNoAdsActive())) +
           Format("  time synced {0}, farm interactive {1}, protection {2}\n",
                  YesNo(_states.IsTimeReliable()), YesNo(_clock.IsFarmInteractive()), Protection(config)) +
           Cooldown(config, state);
}

std::string InterstitialDebug::Day(const InterstitialAdsConfig* config) const {
    const std::string doubt = _states.IsTimeReliable() ? "" : " (time not synced: day may be off)";
    const auto installed = _player.InstallTime;
    if (installed <= 0) return "  day 0, install time unknown" + doubt + "\n";
    const auto day = _states.Today();
    const std::string cap = config ? std::to_string(config->CapOn(day)) : "n/a";
    const auto next = installed + (day + 1) * Kiln::ticksPerDay;
    return Format("  day {0} since install {1} UTC, tier cap {2}{3}{4}\n", day, FormatUtc(installed), cap,
                  config && day == 0 ? " (day 0 is always 0)" : "", doubt) +
           Format("  day {0} starts {1} UTC, in {2}\n", day + 1, FormatUtc(next),
                  FormatCountdown(Kiln::TimeSpan(next - _time.NowTicks())));
}

std::string InterstitialDebug::Allowance(const InterstitialState& state) const {
    const auto savedDay = _states.Load(nullptr).CycleIndex;
    return Format("  impressions {0}/{1} in day {2}{3}\n", state.ImpressionsInCycle, state.CapForCycle,
                  state.CycleIndex,
                  savedDay == state.CycleIndex ? "" : Format(" (saved day {0})", savedDay)) +
           Format("  ad on screen {0}, last attempt {1}\n", FormatRecord(state.AdOnScreen),
                  FormatRecord(state.LastAttempt));
}

std::string InterstitialDebug::Protection(const InterstitialAdsConfig* config) const {
    if (!config) return "n/a";
    const auto seconds = _clock.ProtectionRemainingSeconds(config->SessionProtectionSeconds);
    if (!seconds) return "not started";
    return *seconds > 0 ? Format("{0:F0}s left", *seconds) : "over";
}

std::string InterstitialDebug::Cooldown(const InterstitialAdsConfig* config,
                                        const InterstitialState& state) const {
    const int seconds = config ? config->CooldownSeconds : InterstitialAdsConfig::DefaultCooldownSeconds;
    const double left = _checks.CooldownSecondsLeft(seconds, state);
    const std::string rule =
        _states.IsTimeReliable() ? "\n" : Format(", unsynced-time rule over {0}\n", YesNo(left <= 0));
    if (!state.Cooldown) return "  cooldown none" + rule;
    return Format("  cooldown {0:F0}s left (from {1} UTC for {2}s)", left,
                  FormatUtc(state.Cooldown->StartUtc), state.Cooldown->DurationSeconds) +
           rule;
}

std::string InterstitialDebug::Placements(const InterstitialAdsConfig* config,
                                          const InterstitialState& state) const {
    std::string text = "== PLACEMENTS ==\n";
    for (const auto placement :
         {AdPlacement::goalsReward, AdPlacement::careerReward, AdPlacement::harvestResults}) {
        const auto reason = _checks.FirstFailure(placement, config, state);
        text += "  " + Kiln::EnumText(placement) + ": " + (reason ? Kiln::EnumText(*reason) : "would show");
        if (reason == InterstitialSkipReason::PriorityWindow) text += " (" + _checks.NextWindow() + ")";
        if (reason == InterstitialSkipReason::MenuSlotBusy)
            text += " (" + Kiln::EnumText(_uiState.MenuOpen.Value()->MenuId) + ")";
        text += "\n";
    }
    return text + Format("  MAX: demand {0}, interstitial ready {1}, full-screen ad in flight {2}, "
                         "unit id configured {3}\n",
                         _coordinator.DescribeDemand(), YesNo(_ads.InterstitialReady().Value()),
                         YesNo(_ads.FullScreenAdInFlight().Value()),
                         YesNo(!_units.MaxInterstitialAdUnitId().empty()));
}

std::string InterstitialDebug::DebugShowInterstitial(AdPlacement placement) {
    const auto campaign = _campaigns.Find();
    if (_ads.FullScreenAdInFlight().Value() || _states.Load(campaign.get()).AdOnScreen)
        return "an ad is already on screen";
    _coordinator.PinDemand();
    if (!_ads.InterstitialReady().Value())
        return _units.MaxInterstitialAdUnitId().empty() ? "no interstitial unit id configured"
                                                        : "not ready yet - loading, tap again";
    if (_coordinator.Launch(placement).IsSet()) return "show refused (see [Interstitial] and [Ads] logs)";
    return campaign ? "launched" : "launched (no campaign: not counted)";
}

} // namespace Quorvel::Tillwick
