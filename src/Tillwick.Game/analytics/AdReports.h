#pragma once

#include "Tillwick.Ads/AdResult.h"
#include "Tillwick.Analytics/EventParameters.h"

namespace Quorvel::Tillwick {

class AnalyticsService;
class GameAnalytics;
class GameService;
class IAdService;
class IAppsFlyerAdapter;
class TechTreeMultipliers;

// Reports how ads that pay the player go, and what they earn.
class AdReports {
public:
    AdReports(GameAnalytics& analytics, const AnalyticsService& partner, IAppsFlyerAdapter& attribution,
              const IAdService& ads, const GameService& game, const TechTreeMultipliers& research);

    // What every event about an ad tells. Some of them write the revenue's name with a small letter, and some
    // another word for what the network doesn't tell.
    static EventParameters Describe(const AdResult& ad, const char* revenueName, double revenue = 0,
                                    const char* unknown = "Unknown");
    // An ad that was paid for, as partners want to hear of it.
    static Kiln::Json DescribeImpression(const ImpressionData& ad);
    // Networks that can't tell what an ad has brought name a sum below zero.
    static bool IsRevenueKnown(const AdInfo& ad) { return ad.Revenue >= 0; }
};

} // namespace Quorvel::Tillwick
