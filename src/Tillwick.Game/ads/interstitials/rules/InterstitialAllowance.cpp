/*
 * Works out the day since the installation, that day's cap, and whether a cooldown has run out. It
 * keeps no state of its own: EnterCycle and ClampFutureCooldown change the progress they are
 * given, and the rest only calculate.
 */
#include "Tillwick.Game/ads/interstitials/rules/InterstitialAllowance.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"

#include <algorithm>

namespace Quorvel::Tillwick {

std::int64_t InterstitialAllowance::CycleIndexAt(Kiln::DateTime installed, Kiln::DateTime now) {
    if (installed == Kiln::DateTime() || now <= installed) return 0;
    // Whole days only: 47 hours after the installation give 1, and 48 hours give 2.
    return (now.Ticks() - installed.Ticks()) / Kiln::ticksPerDay;
}

std::int32_t InterstitialAllowance::CapFor(std::int64_t cycle, const InterstitialAdsConfig& config) {
    if (cycle <= 0) return 0;
    std::int32_t cap = 0;
    // The last tier that fits wins, so the tiers must be sorted by StartDay. With caps of 2 from
    // day 1 and 4 from day 5, day 3 gets 2 and day 7 gets 4.
    for (const auto& tier : config.DailyCapTiers)
        if (cycle >= tier.StartDay) cap = tier.Cap;
    return cap;
}

void InterstitialAllowance::EnterCycle(InterstitialProgress& progress, std::int64_t cycle,
                                       const InterstitialAdsConfig& config) {
    if (cycle == progress.CycleIndex) return;
    // Otherwise, setting the clock back and forth would reset the count each time.
    if (cycle < progress.CycleIndex)
        return Debug::LogWarningFormat("[Interstitial] cycle {0} is before saved cycle {1}, allowance kept",
                                       cycle, progress.CycleIndex);
    progress.CycleIndex = cycle;
    progress.ImpressionsInCycle = 0;
    // Stored with the progress, so a config that changes during the day has no effect on the cap
    // until the next cycle.
    progress.CapForCycle = CapFor(cycle, config);
}

bool InterstitialAllowance::IsCooldownOver(const std::optional<InterstitialCooldown>& cooldown,
                                           Kiln::DateTime now) {
    return !cooldown || cooldown->SecondsLeft(now) <= 0;
}

bool InterstitialAllowance::ClampFutureCooldown(InterstitialProgress& progress, Kiln::DateTime now) {
    if (!progress.Cooldown || now >= progress.Cooldown->StartUtc) return false;
    progress.Cooldown->StartUtc = now;
    return true;
}

} // namespace Quorvel::Tillwick
