/*
 * Writes analytics calls to PartnerReports, but events and user properties only while collection
 * is on. Properties set meanwhile are remembered and written when collection is switched on,
 * whereas events are dropped. Consents are written in either case and don't switch collection
 * themselves.
 */
#include "Tillwick.Analytics/local/LocalFirebase.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Tillwick.Analytics/local/PartnerReports.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

static constexpr std::string_view name = "Firebase";

Kiln::Stream<std::string> LocalFirebase::Start() {
    _isReady.Set(_reports.Failing != Partner::Firebase);
    return Kiln::Just<std::string>(_isReady.Value() ? "Available" : "UnavailableOther");
}

void LocalFirebase::SetConsent(const FirebaseConsents& consents) {
    _reports.Write(name, "SetConsent",
                   Json::Object({{"analytics_storage", consents.AnalyticsStorage},
                                 {"ad_storage", consents.AdStorage},
                                 {"ad_user_data", consents.AdUserData},
                                 {"ad_personalization", consents.AdPersonalization}}));
}

void LocalFirebase::SetAnalyticsCollectionEnabled(bool isEnabled) {
    _reports.Write(name, "SetAnalyticsCollectionEnabled", isEnabled);
    _appInstanceId.Set(isEnabled ? Kiln::ApplicationFacts::Current().installationId : "");
    // Continues only when collection goes from off to on. The exchange has to stay on the left: if
    // !isEnabled came first, switching off would skip it and _collects would remain true.
    if (std::exchange(_collects, isEnabled) || !isEnabled) return;
    for (const auto& [property, value] : _properties)
        WriteProperty(property);
}

void LocalFirebase::SetUserProperty(const std::string& property, const std::optional<std::string>& value) {
    const Json next = value ? Json(*value) : Json();
    // The new value is stored even while collection is off, but a line is written only for a
    // change: setting "3" twice gives one line. A missing value replaces the old one with an empty
    // Json.
    if (std::exchange(_properties[property], next) != next && _collects) WriteProperty(property);
}

void LocalFirebase::WriteProperty(const std::string& property) const {
    _reports.Write(name, "SetUserProperty", Json::Object({{property, _properties.at(property)}}));
}

void LocalFirebase::LogEvent(const std::string& event, const Json& parameters) {
    if (_collects) _reports.Write(name, event, parameters);
}

} // namespace Quorvel::Tillwick
