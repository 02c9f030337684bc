#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"

namespace Quorvel::Tillwick {

class IConfigProvider;

// Finds the campaign whose rules for interstitials apply now. It may change at any time, and there may be
// none.
class ActiveInterstitialCampaign : public Kiln::IInitializable {
public:
    explicit ActiveInterstitialCampaign(const IConfigProvider& provider) : _provider(provider) {}
    // Reports campaigns that can't be used.
    void Initialize() override;

    Campaign::Pointer CampaignAt(Kiln::DateTime now) const;

private:
    static bool Precedes(const Campaign& candidate, const Campaign& best);

    const IConfigProvider& _provider;
    Kiln::Subscription _rejections;
};

} // namespace Quorvel::Tillwick
