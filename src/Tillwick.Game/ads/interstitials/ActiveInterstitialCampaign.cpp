#include "Tillwick.Game/ads/interstitials/ActiveInterstitialCampaign.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

#include <tuple>

namespace Quorvel::Tillwick {

void ActiveInterstitialCampaign::Initialize() {
    _rejections = _provider.Rejections().Subscribe([](const std::vector<ConfigRejection>& rejections) {
        for (const auto& rejection : rejections)
            if (rejection.FrameworkId == InterstitialAdsConfig::FrameworkId)
                Debug::LogRecurring("[Interstitial] campaign " + rejection.CampaignId +
                                    " rejected: " + rejection.Reason);
    });
}

// The one that began first.
Campaign::Pointer ActiveInterstitialCampaign::Find() const {
    const auto now = _time.NowUTC();
    const auto order = [](const Campaign& campaign) {
        return std::tie(campaign.StartTimeUtc, campaign.CampaignId);
    };
    Campaign::Pointer found;
    for (const auto& campaign : _provider.GetCampaigns(InterstitialAdsConfig::FrameworkId).Value())
        if (campaign->StartTimeUtc <= now && now < campaign->EndTimeUtc &&
            (!found || order(*campaign) < order(*found)))
            found = campaign;
    return found;
}

} // namespace Quorvel::Tillwick
