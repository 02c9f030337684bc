#include "Tillwick.Game/ads/interstitials/ActiveInterstitialCampaign.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsIds.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

#include <tuple>

namespace Quorvel::Tillwick {

void ActiveInterstitialCampaign::Initialize() {
    _rejections = _provider.Rejections().Subscribe([](const std::vector<ConfigRejection>& rejections) {
        for (const auto& rejection : rejections)
            if (rejection.FrameworkId == InterstitialAdsIds::FrameworkId)
                Debug::LogRecurring("[Interstitial] campaign " + rejection.CampaignId +
                                    " rejected: " + rejection.Reason);
    });
}

Campaign::Pointer ActiveInterstitialCampaign::CampaignAt(Kiln::DateTime now) const {
    Campaign::Pointer best;
    for (const auto& campaign : _provider.GetCampaigns(InterstitialAdsIds::FrameworkId).Value())
        if (IsInWindow(*campaign, now) && (!best || Precedes(*campaign, *best))) best = campaign;
    return best;
}

bool ActiveInterstitialCampaign::IsInWindow(const Campaign& campaign, Kiln::DateTime now) {
    return campaign.StartTimeUtc <= now && now < campaign.EndTimeUtc;
}

// The one that began first.
bool ActiveInterstitialCampaign::Precedes(const Campaign& candidate, const Campaign& best) {
    return std::tie(candidate.StartTimeUtc, candidate.CampaignId) <
           std::tie(best.StartTimeUtc, best.CampaignId);
}

} // namespace Quorvel::Tillwick
