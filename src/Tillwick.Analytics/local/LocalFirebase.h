#pragma once

#include "Tillwick.Analytics/IFirebaseAnalyticsAdapter.h"

#include <map>

namespace Quorvel::Tillwick {

class PartnerReports;

// The analytics partner of a build without a real one. It respects the player's consents like a real one, and
// writes what it may know into a file on this device.
class LocalFirebase : public IFirebaseAnalyticsAdapter {
public:
    explicit LocalFirebase(PartnerReports& reports) : _reports(reports) {}

    Kiln::Stream<std::string> Start() override;
    Kiln::ReadOnlyProperty<bool> IsReady() const override { return _isReady; }

    void SetConsent(const FirebaseConsents& consents) override;
    void SetAnalyticsCollectionEnabled(bool isEnabled) override;

    void SetPlayerId(const std::string& id) override { SetUserProperty("user_id", id); }
    void SetUserProperty(const std::string& name, const std::optional<std::string>& value) override;
    void LogEvent(const std::string& name, const Kiln::Json& parameters) override;
    Kiln::ReadOnlyProperty<std::string> AppInstanceId() const override { return _appInstanceId; }

private:
    void WriteProperty(const std::string& name) const;

    PartnerReports& _reports;
    Kiln::Property<bool> _isReady{false};
    Kiln::Property<std::string> _appInstanceId;
    bool _collects = false;
    std::map<std::string, Kiln::Json> _properties; // includes those set while collection is off
};

} // namespace Quorvel::Tillwick
