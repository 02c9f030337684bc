/*
 * Picks one campaign out of those that the config provider holds, afresh on each call, so a
 * changed config takes effect at the next question.
 */
#include "Tillwick.Game/ads/interstitials/ActiveInterstitialCampaign.h"

#include "Tillwick.Game/ads/interstitials/InterstitialAdsIds.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

#include <tuple>

namespace Quorvel::Tillwick {

void ActiveInterstitialCampaign::Initialize() {
    _rejections = _provider.ReportRejections(InterstitialAdsIds::FrameworkId, "[Interstitial]");
}

Campaign::Pointer ActiveInterstitialCampaign::CampaignAt(Kiln::DateTime now) const {
    Campaign::Pointer best;
    for (const auto& campaign : _provider.GetCampaigns(InterstitialAdsIds::FrameworkId).Value())
        if (campaign->IsOn(now) && (!best || Precedes(*campaign, *best))) best = campaign;
    return best;
}

// Prefers the campaign that began first.
bool ActiveInterstitialCampaign::Precedes(const Campaign& candidate, const Campaign& best) {
    // The id breaks ties: of two campaigns with the same start, the lower id wins, whatever order
    // the provider lists them in.
    return std::tie(candidate.StartTimeUtc, candidate.CampaignId) <
           std::tie(best.StartTimeUtc, best.CampaignId);
}

} // namespace Quorvel::Tillwick
