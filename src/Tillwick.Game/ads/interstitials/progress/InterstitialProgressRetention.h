/*
 * Gives a reason to keep the interstitials' own record in the save, and none for the records of
 * other frameworks.
 */
#pragma once

#include "Tillwick.Game/ads/interstitials/InterstitialAdsIds.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressEnvelope.h"
#include "Tillwick.Game/campaigns/progress/ICampaignProgressRetention.h"

namespace Quorvel::Tillwick {

// The next campaign mustn't reset the number of today's ads.
class InterstitialProgressRetention : public ICampaignProgressRetention {
public:
    // The time isn't looked at, so the record is kept however long ago its campaign ended.
    std::optional<std::string> KeepReason(const CampaignProgressEnvelope& envelope,
                                          Kiln::DateTime) const override {
        if (envelope.FrameworkId != InterstitialAdsIds::FrameworkId) return std::nullopt;
        return "[Interstitial] record outlives its campaign";
    }
};

} // namespace Quorvel::Tillwick
