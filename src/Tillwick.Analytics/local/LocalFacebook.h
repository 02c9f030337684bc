/*
 * Writes the social partner's calls to PartnerReports and remembers two switches: whether Init
 * succeeded and whether app events are logged. Only ActivateApp depends on a switch; the settings
 * are written even before Init.
 */
#pragma once

#include "Kiln/base/Text.h"
#include "Tillwick.Analytics/IFacebookAdapter.h"
#include "Tillwick.Analytics/local/PartnerReports.h"

namespace Quorvel::Tillwick {

// The social partner of a build without a real one. It writes down what it is told.
class LocalFacebook : public IFacebookAdapter {
public:
    explicit LocalFacebook(PartnerReports& reports) : _reports(reports) {}

    Kiln::Stream<bool> Init() override {
        // Failing is empty unless a fault is simulated, and an empty optional differs from each
        // partner, so Init then succeeds.
        _isInitialized = _reports.Failing != Partner::Facebook;
        return Kiln::Just(_isInitialized);
    }
    bool IsInitialized() const override { return _isInitialized; }

    void SetAutoLogAppEventsEnabled(bool isEnabled) override {
        _logsEvents = isEnabled;
        Write("SetAutoLogAppEventsEnabled", isEnabled);
    }
    void SetAdvertiserIDCollectionEnabled(bool isEnabled) override {
        Write("SetAdvertiserIDCollectionEnabled", isEnabled);
    }
    void SetDataProcessingOptions(const std::vector<std::string>& options) override {
        Write("SetDataProcessingOptions", Kiln::Join(options, ","));
    }
    void ActivateApp() override {
        // An activation while logging is off is dropped, not made up for later, so logging has to
        // be switched on first.
        if (_logsEvents) Write("ActivateApp", {});
    }

private:
    void Write(std::string_view call, const Kiln::Json& parameters) {
        _reports.Write("Facebook", call, parameters);
    }

    PartnerReports& _reports;
    bool _isInitialized = false;
    bool _logsEvents = false;
};

} // namespace Quorvel::Tillwick
