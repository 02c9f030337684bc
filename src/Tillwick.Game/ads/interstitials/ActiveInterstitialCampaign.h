#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/ads/interstitials/InterstitialAdsConfig.h"

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class IConfigProvider;

// Knows which campaign says now how often ads may come. It may change at any time, and there may be none.
class ActiveInterstitialCampaign : public Kiln::IInitializable {
public:
    ActiveInterstitialCampaign(const IConfigProvider& provider, const ITimeService& time)
        : _provider(provider), _time(time) {}
    // Reports campaigns that can't be used.
    void Initialize() override;

    Campaign::Pointer Find() const;

private:
    const IConfigProvider& _provider;
    const ITimeService& _time;
    Kiln::Subscription _rejections;
};

} // namespace Quorvel::Tillwick
