#pragma once

#include "Tillwick.Ads/AdResult.h"
#include "Tillwick.Analytics/EventParameters.h"

namespace Quorvel::Tillwick {

class AnalyticsService;
class GameAnalytics;
class GameService;
class IAdService;
class IAppsFlyerAdapter;
class InterstitialCoordinator;
class TechTreeMultipliers;

// Reports how ads go, and what they earn.
class AdReports {
public:
    AdReports(GameAnalytics& analytics, const AnalyticsService& partner, IAppsFlyerAdapter& attribution,
              const IAdService& ads, const InterstitialCoordinator& interstitials, const GameService& game,
              const TechTreeMultipliers& research);

    // What every event about an ad tells. Some of them write the revenue's name with a small letter.
    static EventParameters Describe(const AdResult& ad, const char* revenueName, double revenue = 0);
};

} // namespace Quorvel::Tillwick
