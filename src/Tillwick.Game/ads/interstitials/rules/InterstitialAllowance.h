#pragma once

#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgress.h"

namespace Quorvel::Tillwick {

struct InterstitialAdsConfig;

// How many ads a day may bring, and how long the next one waits. A day, or cycle, is one since the
// installation, not one of the calendar.
struct InterstitialAllowance {
    // The first day is 0. So is each one when the time of the installation isn't known.
    static std::int64_t CycleIndexAt(Kiln::DateTime installed, Kiln::DateTime now);
    // Never an ad on the first day.
    static std::int32_t CapFor(std::int64_t cycle, const InterstitialAdsConfig& config);
    // What was counted begins anew on a later day, whose cap then stands. An earlier one changes nothing.
    static void EnterCycle(InterstitialProgress& progress, std::int64_t cycle,
                           const InterstitialAdsConfig& config);

    static bool IsCooldownOver(const std::optional<InterstitialCooldown>& cooldown, Kiln::DateTime now);
    // Somebody has set the clock back: the cooldown begins now. Answers whether it was so.
    static bool ClampFutureCooldown(InterstitialProgress& progress, Kiln::DateTime now);
};

} // namespace Quorvel::Tillwick
