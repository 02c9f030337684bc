/*
 * Plays the attribution partner by writing down what it would be told. There are two paths: setup
 * and consent calls go straight to PartnerReports, and data about the player passes through
 * Report, which needs both a started SDK and consent. The player id and early events are kept
 * until StartSdk, which sends them down the second path. Callers therefore settle consent first
 * and start afterwards.
 */
#include "Tillwick.Analytics/local/LocalAppsFlyer.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Analytics/local/PartnerReports.h"
#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"
#include "Tillwick.General.Consent/cmp/OneTrustCategories.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

static constexpr std::string_view name = "AppsFlyer";
static constexpr std::size_t mostEarlyEvents = 100;

// Doesn't report the key, which only the partner may know.
void LocalAppsFlyer::InitializeSdk(const std::string&, const std::string& appId) {
    _reports.Write(name, "initSDK", appId);
    _isInitialized.Set(true);
}

void LocalAppsFlyer::StartSdk() {
    // The check comes first, so a simulated fault leaves HasStarted false and the queue untouched.
    if (_reports.Failing == Partner::AppsFlyer) throw Kiln::Error("AppsFlyer can't be started.");
    _hasStarted = true;
    _reports.Write(name, "start", {});
    // An id set before the start was stored but not reported, so it is sent now, ahead of the
    // events. If none was set, the id is empty.
    SetPlayerId(_playerId);
    // Taking the queue out empties it, so a second start can't send the same events twice. Events
    // that Report refuses here are gone.
    for (const auto& [event, parameters] : std::exchange(_early, {}))
        SendEvent(event, parameters);
}

void LocalAppsFlyer::EnableTcfDataCollection(bool isEnabled) {
    _asksPlatform = isEnabled;
    _reports.Write(name, "enableTCFDataCollection", isEnabled);
}

void LocalAppsFlyer::SetConsentData(const AppsFlyerConsent& consent) {
    // Of the four answers, only this one decides what is reported later. The others are just
    // written down.
    _hasConsent = consent.HasConsentForDataUsage;
    _reports.Write(name, "setConsentData",
                   Json::Object({{"isUserSubjectToGDPR", consent.IsUserSubjectToGDPR},
                                 {"hasConsentForDataUsage", consent.HasConsentForDataUsage},
                                 {"hasConsentForAdsPersonalization", consent.HasConsentForAdsPersonalization},
                                 {"hasConsentForAdStorage", consent.HasConsentForAdStorage}}));
}

void LocalAppsFlyer::RestrictDataSharing(bool isRestricted) {
    _reports.Write(name, "setSharingFilterForPartners", isRestricted ? "all" : "none");
}

void LocalAppsFlyer::SetPlayerId(const std::string& id) {
    _playerId = id;
    Report("setCustomerUserId", id);
}

void LocalAppsFlyer::SendEvent(const std::string& event, const EventParameters& parameters) {
    if (_hasStarted) return Report(event, ToJson(parameters));
    // Drops the oldest event to make room: after 103 early events, the first three are gone.
    if (_early.size() == mostEarlyEvents) _early.pop_front();
    _early.emplace_back(event, parameters);
}

void LocalAppsFlyer::LogAdRevenue(const AdInfo& ad) {
    Report("logAdRevenue", Json::Object({{"monetizationNetwork", ad.NetworkName},
                                         {"mediationNetwork", "AppLovin MAX"},
                                         {"currency", "USD"},
                                         {"revenue", ad.Revenue},
                                         {"country", ad.Country},
                                         {"ad_unit", ad.AdUnitId},
                                         {"ad_type", ad.AdFormat},
                                         {"placement", ad.Placement}}));
}

// A token that arrives before the start or without consent isn't kept, so the caller has to
// register it again.
void LocalAppsFlyer::RegisterUninstallToken(const std::string& token) {
    Report("updateServerUninstallToken", token);
}

bool LocalAppsFlyer::MayUseData() const {
    using namespace OneTrustCategories;
    // Chooses between two sources of consent: the platform after EnableTcfDataCollection(true),
    // otherwise the last SetConsentData. Both are read at each report, so a change applies at
    // once.
    if (!_asksPlatform) return _hasConsent;
    // Both must hold: the vendor's own consent alone isn't enough if ads may not be measured.
    return _platform.IsGranted(ConsentScope::Vendor, AttributionVendor) && MayMeasureAds(_platform);
}

void LocalAppsFlyer::Report(std::string_view call, const Json& parameters) const {
    if (_hasStarted && MayUseData()) _reports.Write(name, call, parameters);
}

} // namespace Quorvel::Tillwick
