#pragma once

#include "Tillwick.Core/player/AdPlacement.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"

#include <cstdint>

namespace Quorvel::Tillwick {

// After an ad that ended at StartUtc, no interstitial comes for this long.
struct InterstitialCooldown {
    Kiln::DateTime StartUtc;
    std::int32_t DurationSeconds = 0;

    double SecondsLeft(Kiln::DateTime now) const;
};

// An ad that was launched.
struct InterstitialAttemptRecord {
    std::string AttemptId;
    AdPlacement Placement = AdPlacement::none;
    std::int64_t CycleIndex = 0; // the day of its launch
};

// The save's record of the player's interstitials. It outlives the campaign under which it is saved.
class InterstitialProgress : public CampaignProgress {
public:
    using CampaignProgress::CampaignProgress;
    std::string FrameworkId() const override;
    bool IsTerminal() const override { return false; }
    std::optional<std::string> TryFindInvariantBreach() const override;

    std::int64_t CycleIndex = 0; // days since the installation; the next two members are of that day
    std::int32_t ImpressionsInCycle = 0;
    std::int32_t CapForCycle = 0;
    std::optional<InterstitialCooldown> Cooldown;
    std::optional<InterstitialAttemptRecord> AdOnScreen;
    std::optional<InterstitialAttemptRecord> LastAttempt;
};

} // namespace Quorvel::Tillwick
