#pragma once

#include "Tillwick.Ads/FullScreenAd.h"

namespace Quorvel::Tillwick {

// Receives each event of full-screen ads once, or again later if its function returns false.
class IInterstitialEventSink {
public:
    virtual ~IInterstitialEventSink() = default;
    virtual bool OnInterstitialDisplayed(const InterstitialAttempt& attempt) = 0;
    virtual bool OnInterstitialImpression(const InterstitialImpression& impression) = 0;
    virtual bool OnFullScreenAdEnded(const FullScreenAdEnd& end) = 0;
};

} // namespace Quorvel::Tillwick
