/*
 * Writes the calls meant for the attribution partner to PartnerReports. Setup and consent calls
 * are written at once, while the player's id, events, ad revenue and uninstall token go through
 * Report, which drops them unless the SDK has started and data may be used. Events sent before the
 * start wait in a queue that StartSdk replays. Consent has to be set before the start, or the
 * replayed events are dropped.
 */
#include "Tillwick.Analytics/LocalAppsFlyer.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Analytics/PartnerReports.h"
#include "Tillwick.General.Consent/cmp/IOneTrustSdk.h"
#include "Tillwick.General.Consent/cmp/OneTrustCategories.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

static constexpr std::string_view name = "AppsFlyer";
static constexpr std::size_t mostEarlyEvents = 100;

// The key stays between the game and its partner.
void LocalAppsFlyer::InitializeSdk(const std::string&, const std::string& appId) {
    _reports.Write(name, "initSDK", appId);
    _isInitialized.Set(true);
}

void LocalAppsFlyer::StartSdk() {
    // Throws before any state changes, so after a failed start the early events are still waiting.
    if (_reports.Failing == name) throw Kiln::Error("AppsFlyer can't be started.");
    // Has to come before the calls below, because Report and SendEvent check it. Otherwise the
    // player id wouldn't be written and the loop would queue the events again.
    _hasStarted = true;
    _reports.Write(name, "start", {});
    SetPlayerId(_playerId);
    for (const auto& [event, parameters] : std::exchange(_early, {}))
        SendEvent(event, parameters);
}

void LocalAppsFlyer::EnableTcfDataCollection(bool isEnabled) {
    _asksPlatform = isEnabled;
    _reports.Write(name, "enableTCFDataCollection", isEnabled);
}

void LocalAppsFlyer::SetConsentData(const AppsFlyerConsent& consent) {
    _hasConsent = consent.HasConsentForDataUsage;
    Json parameters(Json::Kind::Object);
    parameters.Add("isUserSubjectToGDPR", consent.IsUserSubjectToGDPR);
    parameters.Add("hasConsentForDataUsage", consent.HasConsentForDataUsage);
    parameters.Add("hasConsentForAdsPersonalization", consent.HasConsentForAdsPersonalization);
    parameters.Add("hasConsentForAdStorage", consent.HasConsentForAdStorage);
    _reports.Write(name, "setConsentData", parameters);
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
    // With 100 events waiting, the 101st pushes out the oldest, so the latest 100 remain.
    if (_early.size() == mostEarlyEvents) _early.pop_front();
    _early.emplace_back(event, parameters);
}

// Unlike an event, revenue from before the start isn't queued but dropped.
void LocalAppsFlyer::LogAdRevenue(const AdInfo& ad) {
    Json parameters(Json::Kind::Object);
    parameters.Add("monetizationNetwork", ad.NetworkName);
    parameters.Add("mediationNetwork", "AppLovin MAX");
    parameters.Add("currency", "USD");
    parameters.Add("revenue", ad.Revenue);
    parameters.Add("country", ad.Country);
    parameters.Add("ad_unit", ad.AdUnitId);
    parameters.Add("ad_type", ad.AdFormat);
    parameters.Add("placement", ad.Placement);
    Report("logAdRevenue", parameters);
}

void LocalAppsFlyer::RegisterUninstallToken(const std::string& token) {
    Report("updateServerUninstallToken", token);
}

bool LocalAppsFlyer::MayUseData() const {
    // Asked again for each report, so a withdrawn consent counts from the next call on. Without
    // the platform, the last SetConsentData decides, and before the first one the answer is no.
    return _asksPlatform ? _platform.IsGranted(OneTrustCategories::MeasureAdvertisingPerformance)
                         : _hasConsent;
}

void LocalAppsFlyer::Report(std::string_view call, const Json& parameters) const {
    if (_hasStarted && MayUseData()) _reports.Write(name, call, parameters);
}

} // namespace Quorvel::Tillwick
