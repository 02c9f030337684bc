#pragma once

#include "Tillwick.Core/player/AdPlacement.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"

#include <cstdint>

namespace Quorvel::Tillwick {

// No ad comes for so long after the one that ended then.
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

// What the save remembers of the ads between two parts of the game, for one player and whatever campaign.
class InterstitialProgress : public CampaignProgress {
public:
    using CampaignProgress::CampaignProgress;
    std::string FrameworkId() const override;
    bool IsTerminal() const override { return false; }
    std::optional<std::string> TryFindInvariantBreach() const override;

    std::int64_t CycleIndex = 0; // the day, counted from the installation, of the next two
    std::int32_t ImpressionsInCycle = 0;
    std::int32_t CapForCycle = 0;
    std::optional<InterstitialCooldown> Cooldown;
    std::optional<InterstitialAttemptRecord> AdOnScreen;
    std::optional<InterstitialAttemptRecord> LastAttempt;
};

} // namespace Quorvel::Tillwick
