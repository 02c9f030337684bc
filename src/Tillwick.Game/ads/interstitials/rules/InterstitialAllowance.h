#pragma once

#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgress.h"

namespace Quorvel::Tillwick {

struct InterstitialAdsConfig;

// How many interstitials a day may have, and how long the next one waits. A day, or cycle, counts from the
// hour of the installation, not from midnight.
struct InterstitialAllowance {
    // Returns the number of the day, from 0. Always 0 if the time of the installation isn't known.
    static std::int64_t CycleIndexAt(Kiln::DateTime installed, Kiln::DateTime now);
    // Returns 0 on the first day.
    static std::int32_t CapFor(std::int64_t cycle, const InterstitialAdsConfig& config);
    // On a later day, counts from 0 again and sets that day's cap. An earlier day changes nothing.
    static void EnterCycle(InterstitialProgress& progress, std::int64_t cycle,
                           const InterstitialAdsConfig& config);

    static bool IsCooldownOver(const std::optional<InterstitialCooldown>& cooldown, Kiln::DateTime now);
    // Lets a cooldown that starts in the future start now, because the clock was set back. Returns whether
    // there was one.
    static bool ClampFutureCooldown(InterstitialProgress& progress, Kiln::DateTime now);
};

} // namespace Quorvel::Tillwick
