#pragma once

#include "Kiln/base/DateTime.h"

#include <optional>

// The chain offer and the gem offer share one place on the HUD, and only the one that has it opens by itself.
namespace Quorvel::Tillwick::PromotionSlotArbiter {

// Whether it is the gem offer's: of two, the one whose campaign began first has it, in doubt the chain.
inline bool GemOwnsSlot(bool chainVisible, const std::optional<Kiln::DateTime>& chainCampaignStartUtc,
                        bool gemVisible, const std::optional<Kiln::DateTime>& gemCampaignStartUtc) {
    if (!chainVisible || !gemVisible) return gemVisible;
    return chainCampaignStartUtc && gemCampaignStartUtc && *gemCampaignStartUtc < *chainCampaignStartUtc;
}

} // namespace Quorvel::Tillwick::PromotionSlotArbiter
