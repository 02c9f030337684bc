/*
 * Reports an interstitial in two steps, its start and its impression, through three services held
 * by reference, which must outlive the reporter.
 */
#pragma once

namespace Quorvel::Tillwick {

class AnalyticsService;
class GameAnalytics;
class IAppsFlyerAdapter;
struct InterstitialAttempt;
struct InterstitialImpression;

// Reports interstitials, and what they earn.
class InterstitialAnalytics {
public:
    InterstitialAnalytics(GameAnalytics& analytics, const AnalyticsService& partner,
                          IAppsFlyerAdapter& attribution)
        : _analytics(analytics), _partner(partner), _attribution(attribution) {}

    void Started(const InterstitialAttempt& attempt) const;
    // Accepts an impression without ad info; of the three services, only the game's analytics then
    // hears of it.
    void Impression(const InterstitialImpression& impression) const;

private:
    GameAnalytics& _analytics;
    const AnalyticsService& _partner;
    IAppsFlyerAdapter& _attribution;
};

} // namespace Quorvel::Tillwick
