/*
 * Builds text reports on the state of interstitials and can force one to be shown. It reads the
 * coordinator's private members as a friend and asks the same rule classes, so that its answers
 * follow the real checks. The status methods work on a copy wherever the progress would have to
 * change, so looking at them neither begins a day nor saves anything. DebugShowInterstitial does
 * change state: it pins the demand and goes through the coordinator's Launch, which saves and may
 * later count the ad.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialDebug.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Ads/IMaxConfig.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/interstitials/ActiveInterstitialCampaign.h"
#include "Tillwick.Game/ads/interstitials/InterstitialCoordinator.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialAllowance.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialCheckInputsBuilder.h"
#include "Tillwick.Game/ads/interstitials/rules/InterstitialSessionClock.h"
#include "Tillwick.Game/ads/interstitials/rules/PriorityWindows.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

using Kiln::Format;

namespace {

const char* YesNo(bool value) { return value ? "yes" : "no"; }

std::string FormatUtc(Kiln::DateTime time) { return time.ToString("yyyy-MM-dd HH:mm:ss"); }

// A span that has run out prints as 00:00:00 instead of a negative time. Days appear only when
// there are any: 93784 seconds give "1d 02:03:04".
std::string FormatCountdown(Kiln::TimeSpan span) {
    if (span.Ticks() < 0) span = {};
    const std::string days = span.Days() > 0 ? std::to_string(span.Days()) + "d " : "";
    return days + Format("{0:D2}:{1:D2}:{2:D2}", span.Hours(), span.Minutes(), span.Seconds());
}

std::string FormatRecord(const std::optional<InterstitialAttemptRecord>& record) {
    return record ? Format("{0} {1} (day {2})", Kiln::EnumText(record->Placement), record->AttemptId,
                           record->CycleIndex)
                  : "none";
}

} // namespace

std::string InterstitialDebug::DebugStatus() const {
    // One time is used for the campaign, the progress and all sections, so that they can't
    // disagree when a day or cooldown ends in between.
    const auto now = _coordinator._time.NowUTC();
    const auto campaign = _coordinator._campaigns.CampaignAt(now);
    const auto* config = campaign ? &campaign->As<InterstitialAdsConfig>() : nullptr;
    // This local keeps the progress alive while the sections use the bare pointer.
    const auto progress = ExplainedProgress(campaign, now);
    return Settings(config) + "\n" + PlayerValues(config, progress.get(), now) + "\n" +
           Placements(config, progress.get(), now);
}

std::string InterstitialDebug::DebugCampaignStatus() const {
    const auto now = _coordinator._time.NowUTC();
    const auto campaign = _coordinator._campaigns.CampaignAt(now);
    if (!campaign) return "Campaign: none";
    return Format("Campaign: {0}\n  {1} .. {2} UTC, ends in {3}", campaign->CampaignId,
                  FormatUtc(campaign->StartTimeUtc), FormatUtc(campaign->EndTimeUtc),
                  FormatCountdown(campaign->EndTimeUtc - now));
}

// Follows StateForCheck without its side effects: no loading, no saving, and a new day is entered
// only on a copy. Without a campaign or reliable time it returns the coordinator's own object,
// which is read-only for the caller.
std::shared_ptr<const InterstitialProgress>
InterstitialDebug::ExplainedProgress(const Campaign::Pointer& campaign, Kiln::DateTime now) const {
    const auto& own = _coordinator._progress;
    if (!campaign || !_coordinator.IsTimeReliable()) return own;
    // Copies the object, not just the pointer, because EnterCycle would otherwise change the
    // coordinator's progress without a save.
    const auto progress = own ? std::make_shared<InterstitialProgress>(*own)
                              : std::make_shared<InterstitialProgress>(
                                    campaign->CampaignId, campaign->StartTimeUtc, campaign->EndTimeUtc);
    const auto today = _coordinator._inputs.CycleAt(now);
    // Only a later day is entered. With 5 saved, today 6 moves the copy on to day 6, while today
    // 4, as after a clock was set back, leaves it at 5.
    if (today > progress->CycleIndex)
        InterstitialAllowance::EnterCycle(*progress, today, campaign->As<InterstitialAdsConfig>());
    return progress;
}

std::string InterstitialDebug::Settings(const InterstitialAdsConfig* config) const {
    const std::string title = "== SETTINGS (Kestrun campaign) ==\n";
    if (!config) return title + "  Campaign: none (publish one in assets/Kestrun/campaigns.json)\n";
    std::string tiers;
    // The separator is left out while the text is still empty, which gives "start_day 1 cap 2,
    // start_day 7 cap 3".
    for (const auto& tier : config->DailyCapTiers)
        tiers += Format("{0}start_day {1} cap {2}", tiers.empty() ? "" : ", ", tier.StartDay, tier.Cap);
    return title +
           Format("  goals_enabled {0}, career_enabled {1}, harvest_enabled {2}\n",
                  YesNo(config->GoalsEnabled), YesNo(config->CareerEnabled), YesNo(config->HarvestEnabled)) +
           "  daily_cap_tiers: " + tiers + "\n" +
           Format("  session_protection_seconds {0}\n", config->SessionProtectionSeconds) +
           Format("  cooldown_seconds {0}\n", config->CooldownSeconds);
}

// Without a campaign the config is null, and Day and Protection then print "n/a" for what depends
// on it. The progress may be null as well, which Allowance and Cooldown handle.
std::string InterstitialDebug::PlayerValues(const InterstitialAdsConfig* config,
                                            const InterstitialProgress* progress, Kiln::DateTime now) const {
    const auto& inputs = _coordinator._inputs;
    return "== PLAYER VALUES ==\n" + Day(config, now) + Allowance(progress) +
           Format("  non-No Ads purchase {0}, No Ads active {1}\n", YesNo(inputs.HasNonNoAdsPurchase()),
                  YesNo(inputs.NoAdsActive())) +
           Format("  time synced {0}, farm interactive {1}, protection {2}\n",
                  YesNo(_coordinator.IsTimeReliable()), YesNo(_coordinator._clock.IsFarmInteractive()),
                  Protection(config)) +
           Cooldown(config, progress, now);
}

std::string InterstitialDebug::Day(const InterstitialAdsConfig* config, Kiln::DateTime now) const {
    const std::string doubt = _coordinator.IsTimeReliable() ? "" : " (time not synced: day may be off)";
    const auto installed = _coordinator._inputs.InstallUtcTime();
    // A default DateTime stands for an unknown install time. Neither the day nor the start of the
    // next could be worked out from it, so the method stops here.
    if (installed == Kiln::DateTime()) return "  day 0, install time unknown" + doubt + "\n";
    const auto day = _coordinator._inputs.CycleAt(now);
    // Worked out from the tiers for the current day, whereas Allowance prints the cap stored in
    // the progress.
    const std::string cap =
        config ? std::to_string(InterstitialAllowance::CapFor(day, *config)) : std::string("n/a");
    // Days are counted from the moment of installation, not from midnight. Installed on the 1st at
    // 15:00, day 2 is followed by day 3 on the 4th at 15:00.
    const auto next = installed + Kiln::TimeSpan::FromDays(static_cast<double>(day + 1));
    return Format("  day {0} since install {1} UTC, tier cap {2}{3}{4}\n", day, FormatUtc(installed), cap,
                  config && day == 0 ? " (day 0 is always 0)" : "", doubt) +
           Format("  day {0} starts {1} UTC, in {2}\n", day + 1, FormatUtc(next),
                  FormatCountdown(next - now));
}

std::string InterstitialDebug::Allowance(const InterstitialProgress* progress) const {
    // Has to come before the null check and the numbers: ExplainedProgress makes up fresh progress
    // when there is none, and its values would look like saved ones.
    if (!_coordinator._loaded) return "  impressions: saved state not loaded yet\n";
    if (!progress) return "  impressions: no saved state\n";
    const auto& own = _coordinator._progress;
    // The two differ when the copy has entered a day that the coordinator hasn't yet. The text
    // then reads, for example, "in day 6 (saved day 5)".
    const std::string savedDay =
        own && own->CycleIndex != progress->CycleIndex ? Format(" (saved day {0})", own->CycleIndex) : "";
    return Format("  impressions {0}/{1} in day {2}{3}\n", progress->ImpressionsInCycle,
                  progress->CapForCycle, progress->CycleIndex, savedDay) +
           Format("  ad on screen {0}, last attempt {1}\n", FormatRecord(progress->AdOnScreen),
                  FormatRecord(progress->LastAttempt));
}

std::string InterstitialDebug::Protection(const InterstitialAdsConfig* config) const {
    if (!config) return "n/a";
    const auto seconds = _coordinator._clock.ProtectionRemainingSeconds(config->SessionProtectionSeconds);
    // An empty value means that the protection hasn't begun to run, which is not the same as 0
    // seconds left, printed as "over".
    if (!seconds) return "not started";
    return *seconds > 0 ? Format("{0:F0}s left", *seconds) : "over";
}

std::string InterstitialDebug::Cooldown(const InterstitialAdsConfig* config,
                                        const InterstitialProgress* progress, Kiln::DateTime now) const {
    // While the time is unsynced, the coordinator ignores the saved cooldown and uses its own
    // rule. The result of that rule is added, since the seconds printed below don't decide then.
    const std::string rule =
        _coordinator.IsTimeReliable()
            ? "\n"
            : Format(", unsynced-time rule over {0}\n", YesNo(_coordinator.IsUnreliableCooldownOver(config)));
    const auto saved = progress ? progress->Cooldown : std::nullopt;
    // Takes in an ad end that the ad service knows but the progress doesn't contain yet, for
    // example because the event was refused while writes were suppressed. If this gives nothing,
    // the saved cooldown is shown.
    const auto afterLastAd =
        InterstitialCheckInputsBuilder::CooldownAfterNewerEnd(_ads.LastFullScreenAdEnd(), saved, config);
    const auto& cooldown = afterLastAd ? afterLastAd : saved;
    if (!cooldown) return "  cooldown none" + rule;
    return Format("  cooldown {0:F0}s left (from {1} UTC for {2}s)", cooldown->SecondsLeft(now),
                  FormatUtc(cooldown->StartUtc), cooldown->DurationSeconds) +
           rule;
}

std::string InterstitialDebug::Placements(const InterstitialAdsConfig* config,
                                          const InterstitialProgress* progress, Kiln::DateTime now) const {
    std::string text = "== PLACEMENTS ==\n";
    // The cooldown is shared by all placements, so it is worked out once, by the same method that
    // the real check uses.
    const bool isCooldownOver = _coordinator.IsCooldownOver(config, progress, now);
    for (const auto placement :
         {AdPlacement::goalsReward, AdPlacement::careerReward, AdPlacement::harvestResults}) {
        // Only the first failing rule is reported. Once it is resolved, the same placement may
        // show another reason that was hidden behind it.
        const auto reason = InterstitialCheckOrder::FirstFailure(
            _coordinator._inputs.Explain(placement, config, progress, isCooldownOver));
        text += "  " + Kiln::EnumText(placement) + ": " + (reason ? Kiln::EnumText(*reason) : "would show");
        // Comparing an empty optional with a value gives false, so "would show" needs no extra
        // test here.
        if (reason == InterstitialSkipReason::PriorityWindow) text += " (" + _windows.FirstOpenOrDue() + ")";
        if (reason == InterstitialSkipReason::MenuSlotBusy)
            text += " (" + Kiln::EnumText(_uiState.MenuOpen.Value()->MenuId) + ")";
        text += "\n";
    }
    return text + Format("  MAX: demand {0}, interstitial ready {1}, full-screen ad in flight {2}, "
                         "unit id configured {3}\n",
                         Demand(), YesNo(_ads.InterstitialReady().Value()),
                         YesNo(_ads.FullScreenAdInFlight().Value()),
                         YesNo(!_units.MaxInterstitialAdUnitId().empty()));
}

std::string InterstitialDebug::Demand() const {
    const auto& demand = _coordinator._demand;
    // "unset" means that RefreshDemand hasn't sent anything to the ad service yet, while "off"
    // means that it has sent false. The optional must be tested before its value is read.
    return std::string(!demand   ? "unset"
                       : *demand ? "on"
                                 : "off") +
           (_coordinator._demandPinned ? " (pinned by debug)" : "");
}

std::string InterstitialDebug::DebugShowInterstitial(AdPlacement placement) {
    const auto now = _coordinator._time.NowUTC();
    const auto campaign = _coordinator._campaigns.CampaignAt(now);
    // Unlike the status methods, this may load the state, begin a new day and save it. Launch
    // relies on that, as it needs current progress to record the attempt in.
    const auto* progress = _coordinator.StateForCheck(campaign, now);
    // A second launch would overwrite AdOnScreen and LastAttempt, and the first ad's impression
    // would no longer match. A leftover mark also blocks here until the coordinator has cleared
    // it.
    if (_ads.FullScreenAdInFlight().Value() || (progress && progress->AdOnScreen))
        return "an ad is already on screen";
    // Set before RefreshDemand, which reads it. The pin isn't taken back after the ad, so the
    // demand stays on for this coordinator.
    _coordinator._demandPinned = true; // loads ads even for players who never see any
    _coordinator.RefreshDemand(campaign);
    // Checked after the demand was raised, so a first tap may only start the loading, and a later
    // one shows the ad.
    if (!_ads.InterstitialReady().Value())
        return _units.MaxInterstitialAdUnitId().empty() ? "no interstitial unit id configured"
                                                        : "not ready yet - loading, tap again";
    // Without the server's time, there may be a campaign but no progress to count the ad in.
    const auto counted = progress ? campaign : nullptr;
    // The empty stream is there because nobody waits for this ad's end. On failure, Launch has
    // already undone its changes to the progress and released the screen.
    if (!_coordinator.Launch(placement, counted, {}))
        return "show refused (see [Interstitial] and [Ads] logs)";
    return counted ? "launched" : "launched (no campaign: not counted)";
}

} // namespace Quorvel::Tillwick
