/*
 * Gives the coupon code its list of campaigns, logs the ones that the provider rejects, and tells
 * whether a campaign has left the applied package.
 */
#include "Tillwick.Game/offers/coupons/KestrunCouponCampaigns.h"

#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/offers/coupons/CouponOfferConfig.h"

#include <algorithm>

namespace Quorvel::Tillwick {

KestrunCouponCampaigns::KestrunCouponCampaigns(const IConfigProvider& provider,
                                               const IConfigsSettingsManager& settings)
    : _provider(provider), _settings(settings),
      _campaigns(provider.GetCampaigns(CouponOfferConfig::FrameworkId)) {}

void KestrunCouponCampaigns::Initialize() {
    _rejections = _provider.Rejections().Subscribe([this](const auto& all) { ReportRejections(all); });
}

// Until a package has been applied the answer is false, so a campaign isn't taken for withdrawn
// just because nothing has loaded yet.
bool KestrunCouponCampaigns::IsWithdrawn(const std::string& campaignId) const {
    const auto package = _settings.Applied().Value();
    return package &&
           std::ranges::find(*package, campaignId, &Kestrun::EventData::CampaignId) == package->end();
}

void KestrunCouponCampaigns::ReportRejections(const std::vector<ConfigRejection>& rejections) {
    // The set remembers each pair of id and reason, so a repeated list logs nothing new, while a
    // new reason for the same campaign is logged.
    for (const auto& [campaignId, frameworkId, reason] : rejections)
        if (frameworkId == CouponOfferConfig::FrameworkId &&
            _reportedRejections.insert(campaignId + "|" + reason).second)
            Debug::LogException(
                NonFatalException("[Coupon] campaign " + campaignId + " rejected: " + reason));
}

} // namespace Quorvel::Tillwick
