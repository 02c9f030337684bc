/*
 * Turns the ad service's streams into events. The constructor makes all the subscriptions:
 * started, closed, failed, skipped and watched ads are reported through GameAnalytics, while known
 * revenue also goes straight to the attribution partner and, per impression, to the analytics
 * service. Describe builds the parameters of the ad events, and its callers choose the revenue's
 * name and the text for missing values. The two direct subscriptions are handed to the farm, which
 * holds them from then on.
 */
#include "Tillwick.Game/analytics/AdReports.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Analytics/AnalyticsService.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAdDrop.h"
#include "Tillwick.Game/cards/shoeboxes/ShoeboxEventParams.h"
#include "Tillwick.Game/farm/GameService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// Sends ads that were closed before the reward was earned.
static Kiln::Stream<AdResult> Skipped(const IAdService& ads) {
    // A newer start replaces the wait for the previous ad, so a later close is judged against the
    // ad that started last.
    return ads.AdStarted().SwitchMap([&ads](const AdResult& shown) {
        const auto reward = ads.AdsWatched().Filter(
            [placement = shown.placement](const AdResult& ad) { return ad.placement == placement; });
        // A reward for the same placement ends this stream before it sends anything. The order
        // matters: an ad whose close comes before its reward counts as skipped.
        return ads.AdClosed().First().TakeUntil(reward).Map([shown](const AdResult& closed) {
            return AdResult{closed.placement, AdShowResult::Skipped,
                            closed.adInfo ? closed.adInfo : shown.adInfo};
        });
    });
}

EventParameters AdReports::Describe(const AdResult& ad, const char* revenueName, double revenue,
                                    const char* unknown) {
    const auto info = ad.adInfo.value_or(AdInfo());
    const auto orElse = [](const std::string& text, const char* otherwise) {
        return text.empty() ? otherwise : text;
    };
    return {{"Placement", ad.placement},
            {"Zone", orElse(info.NetworkPlacement, unknown)},
            {"Network", orElse(info.NetworkName, unknown)},
            {"Result", ad.result},
            {"Ad_Type", orElse(info.AdUnitId, unknown)},
            {revenueName, revenue},
            {"Revenue_Type", orElse(info.RevenuePrecision, "None")}};
}

// Passes the revenue on unclamped, so callers have to filter out negative ones first, as the
// constructor does.
Kiln::Json AdReports::DescribeImpression(const ImpressionData& ad) {
    return Kiln::Json::Object({{"ad_platform", "AppLovin"},
                               {"ad_source", ad.NetworkName},
                               {"ad_unit_name", ad.AdUnitId},
                               {"ad_format", ad.AdFormat},
                               {"currency", "USD"},
                               {"value", ad.Revenue}});
}

AdReports::AdReports(GameAnalytics& analytics, const AnalyticsService& partner,
                     IAppsFlyerAdapter& attribution, const IAdService& ads, const GameService& game,
                     const TechTreeMultipliers& research) {
    const auto describe = [](const AdResult& ad) { return Describe(ad, "Ad_Revenue"); };
    // The revenue is clamped, as a negative one means unknown: -1 is sent as 0, and 0.02 stays
    // 0.02. The name Ad_revenue differs in case from the Ad_Revenue of started and closed ads.
    const auto describeEnd = [](const AdResult& ad, const char* unknown = "Unknown") {
        return Describe(ad, "Ad_revenue", ad.adInfo ? std::max(0.0, ad.adInfo->Revenue) : 0, unknown);
    };
    analytics.Report(ads.AdStarted(), "Ad_Started", describe);
    analytics.Report(ads.AdClosed(), "Ad_Closed", describe);
    analytics.Report(ads.AdFailed(), "Ad_Failed", describeEnd);
    analytics.Report(Skipped(ads), "Ad_Failed",
                     [](const AdResult& ad) { return Describe(ad, "Ad_revenue"); });

    // The filter is what allows the attribution report below to dereference adInfo without a
    // check.
    const auto watched =
        ads.AdWatchedAndClosed().Filter([](const AdResult& ad) { return ad.adInfo.has_value(); });
    analytics.Report(watched, "Ad_Watched", [=, &game, &research](const AdResult& ad) {
        auto parameters = describeEnd(ad, "");
        ShoeboxEventParams::AddAdDrop(parameters, ShoeboxAdDrop::ForCurrentPlayer(game, research));
        return parameters;
    });
    // Unknown revenue is dropped here, whereas the Ad_Watched event still goes out with 0.
    game.Farm->Add(watched.Map([](const AdResult& ad) { return *ad.adInfo; })
                       .Filter(IsRevenueKnown)
                       .Subscribe([&attribution](const AdInfo& ad) { attribution.LogAdRevenue(ad); }));
    game.Farm->Add(
        ads.ImpressionData().Filter(IsRevenueKnown).Subscribe([&partner](const ImpressionData& ad) {
            partner.TrackEvent("ad_impression", DescribeImpression(ad));
        }));
}

} // namespace Quorvel::Tillwick
