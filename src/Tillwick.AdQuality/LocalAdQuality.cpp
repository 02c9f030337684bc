/*
 * Writes what the partner is told to the local reports, and answers Initialize with success for
 * the built-in key and with a failure for other keys. With another key the start isn't reported,
 * but later ids and consents still are.
 */
#include "Tillwick.AdQuality/LocalAdQuality.h"

#include "Kiln/base/Error.h"
#include "Kiln/streams/Scheduler.h"
#include "Tillwick.Ads/LocalAdUnits.h"
#include "Tillwick.Analytics/local/PartnerReports.h"

namespace Quorvel::Tillwick {

static constexpr std::string_view name = "AdQuality";

void LocalAdQuality::Initialize(const std::string& appKey, const std::string& userId) {
    if (_reports.Failing == Partner::AdQuality) throw Kiln::Error("AdQuality can't be started.");
    const bool standsIn = appKey == LocalAdUnits::AdQualityAppKey;
    if (standsIn) _reports.Write(name, "initialize", userId);
    // The answer comes 0.1 seconds later, so the caller gets neither event while it is still
    // inside Initialize.
    _answer = Kiln::MainThread().After(0.1, [this, standsIn] {
        if (standsIn)
            OnInitSucceeded.Publish(true);
        else
            OnInitFailed.Publish({"NoSdk", "this build doesn't contain the library"});
    });
}

void LocalAdQuality::ChangeUserId(const std::string& userId) { _reports.Write(name, "changeUserId", userId); }

void LocalAdQuality::SetUserConsent(bool hasConsent) { _reports.Write(name, "setUserConsent", hasConsent); }

} // namespace Quorvel::Tillwick
