/*
 * Sends interstitial events to the game's analytics, and passes revenue on to the partner and
 * attribution services only when the amount is known. An impression without ad info is logged as
 * an error but still tracked as watched, with a revenue of 0.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialAnalytics.h"

#include "Tillwick.Ads/FullScreenAd.h"
#include "Tillwick.Analytics/AnalyticsService.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/analytics/AdReports.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"

namespace Quorvel::Tillwick {

void InterstitialAnalytics::Started(const InterstitialAttempt& attempt) const {
    _analytics.TrackEvent(
        "Ad_Started",
        AdReports::Describe({attempt.Placement, AdShowResult::None, attempt.AdInfo}, "Ad_Revenue"));
}

void InterstitialAnalytics::Impression(const InterstitialImpression& impression) const {
    const auto& ad = impression.AdInfo;
    if (!ad)
        Debug::LogException(NonFatalException("[Interstitial] impression " + impression.AttemptId +
                                              " arrived without ad info"));
    // Also false when there is no ad info, so the early return below guards both later
    // dereferences of ad.
    const bool isRevenueKnown = ad && AdReports::IsRevenueKnown(*ad);
    _analytics.TrackEvent("Ad_Watched", AdReports::Describe({impression.Placement, AdShowResult::None, ad},
                                                            "Ad_revenue", isRevenueKnown ? ad->Revenue : 0));
    if (!isRevenueKnown) return;
    _partner.TrackEvent("ad_impression", AdReports::DescribeImpression(*ad));
    _attribution.LogAdRevenue(*ad);
}

} // namespace Quorvel::Tillwick
