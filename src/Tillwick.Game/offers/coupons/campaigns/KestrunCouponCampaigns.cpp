/*
 * Gives the coupon code its published campaigns, has the provider report rejected ones under the
 * coupon tag, and recognises withdrawn campaigns.
 */
#include "Tillwick.Game/offers/coupons/campaigns/KestrunCouponCampaigns.h"

#include "Tillwick.Game/offers/coupons/campaigns/CouponOfferConfig.h"

#include <algorithm>

namespace Quorvel::Tillwick {

KestrunCouponCampaigns::KestrunCouponCampaigns(const IConfigProvider& provider,
                                               const IConfigsSettingsManager& settings)
    : _provider(provider), _settings(settings),
      _campaigns(provider.GetCampaigns(CouponOfferConfig::FrameworkId)) {}

// The subscription is kept so that Dispose can end the reporting.
void KestrunCouponCampaigns::Initialize() {
    _rejections = _provider.ReportRejections(CouponOfferConfig::FrameworkId, "[Coupon]");
}

bool KestrunCouponCampaigns::IsWithdrawn(const std::string& campaignId) const {
    const auto package = _settings.Applied().Value();
    // With no package applied nothing counts as withdrawn; with an empty one, every campaign does.
    return package &&
           std::ranges::find(*package, campaignId, &Kestrun::EventData::CampaignId) == package->end();
}

} // namespace Quorvel::Tillwick
