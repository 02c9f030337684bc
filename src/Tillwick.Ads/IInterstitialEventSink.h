#pragma once

#include "Tillwick.Ads/FullScreenAd.h"

namespace Quorvel::Tillwick {

// Receives the events of full-screen ads. If a function returns false, its event is sent again later.
class IInterstitialEventSink {
public:
    virtual ~IInterstitialEventSink() = default;
    virtual bool OnInterstitialDisplayed(const InterstitialAttempt& attempt) = 0;
    virtual bool OnInterstitialImpression(const InterstitialImpression& impression) = 0;
    virtual bool OnFullScreenAdEnded(const FullScreenAdEnd& end) = 0;
};

} // namespace Quorvel::Tillwick
