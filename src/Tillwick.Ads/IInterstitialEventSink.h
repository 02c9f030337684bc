#pragma once

#include "Tillwick.Ads/FullScreenAd.h"

namespace Quorvel::Tillwick {

// Hears how full-screen ads go, of each step once. Each function answers whether it has taken the news; what
// it refuses is told again later.
class IInterstitialEventSink {
public:
    virtual ~IInterstitialEventSink() = default;
    virtual bool OnInterstitialDisplayed(const InterstitialAttempt& attempt) = 0;
    virtual bool OnInterstitialImpression(const InterstitialImpression& impression) = 0;
    virtual bool OnFullScreenAdEnded(const FullScreenAdEnd& end) = 0;
};

} // namespace Quorvel::Tillwick
