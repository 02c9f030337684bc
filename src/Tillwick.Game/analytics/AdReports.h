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

// Reports rewarded ads, and what they earn.
class AdReports {
public:
    AdReports(GameAnalytics& analytics, const AnalyticsService& partner, IAppsFlyerAdapter& attribution,
              const IAdService& ads, const GameService& game, const TechTreeMultipliers& research);

    // Returns the parameters of an event about an ad. The events have different names for the revenue, and
    // different texts for what the network doesn't say.
    static EventParameters Describe(const AdResult& ad, const char* revenueName, double revenue = 0,
                                    const char* unknown = "Unknown");
    // Describes a shown ad and its revenue, as partners expect it.
    static Kiln::Json DescribeImpression(const ImpressionData& ad);
    // Networks that don't know an ad's revenue report a negative one.
    static bool IsRevenueKnown(const AdInfo& ad) { return ad.Revenue >= 0; }
};

} // namespace Quorvel::Tillwick
