/*
 * Works out what is left of a cooldown and checks a record of interstitials for values that can't
 * be right. The check stops at the first breach and names it; the two attempts share one helper
 * and come last.
 */
#include "Tillwick.Game/ads/interstitials/progress/InterstitialProgress.h"

#include "Kiln/base/Format.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsIds.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Breach = std::optional<std::string>;

// A start in the future counts as now: the clock has been set back.
double InterstitialCooldown::SecondsLeft(Kiln::DateTime now) const {
    // With 60 s from a start at 100 s, 20 s are left at 140 s, and 0 from 160 s on.
    return std::max(0.0, DurationSeconds - (now - std::min(StartUtc, now)).TotalSeconds());
}

// An attempt that is absent breaks no rule. The name tells in the message which of the two is
// wrong.
static Breach FindBreach(const char* name, const std::optional<InterstitialAttemptRecord>& record) {
    if (record && record->AttemptId.empty()) return std::string(name) + " has no attempt id";
    if (record && record->CycleIndex < 0)
        return Kiln::Format("{0} cycle index {1} is negative", name, record->CycleIndex);
    return std::nullopt;
}

std::string InterstitialProgress::FrameworkId() const { return InterstitialAdsIds::FrameworkId; }

Breach InterstitialProgress::TryFindInvariantBreach() const {
    if (CampaignId.empty()) return "campaign id is empty";
    if (CycleIndex < 0) return Kiln::Format("cycle index {0} is negative", CycleIndex);
    if (ImpressionsInCycle < 0) return Kiln::Format("impression count {0} is negative", ImpressionsInCycle);
    if (CapForCycle < 0) return Kiln::Format("cap {0} is negative", CapForCycle);
    if (Cooldown && Cooldown->DurationSeconds < 0)
        return Kiln::Format("cooldown duration {0}s is negative", Cooldown->DurationSeconds);
    // A breach in the ad on screen hides one in the last attempt.
    const auto breach = FindBreach("ad on screen", AdOnScreen);
    return breach ? breach : FindBreach("last attempt", LastAttempt);
}

} // namespace Quorvel::Tillwick
