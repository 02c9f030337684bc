/*
 * Turns each step of an uninstall token into an analytics event. The event name stays the same, so
 * the stage and the outcome tell the steps apart.
 */
#pragma once

#include "Tillwick.Analytics/AnalyticsService.h"
#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Analytics/IUninstallTelemetry.h"

namespace Quorvel::Tillwick {

class UninstallTelemetry : public IUninstallTelemetry {
public:
    explicit UninstallTelemetry(const AnalyticsService& analytics) : _analytics(analytics) {}

    void TokenEvent(const std::string& stage, bool success) override {
        _analytics.TrackEvent(
            "Uninstall_Token_Registered",
            ToJson(
                {{"platform", "android"}, {"stage", stage}, {"outcome", success ? "success" : "failure"}}));
    }

private:
    // Only a reference, so the service has to outlive this object.
    const AnalyticsService& _analytics;
};

} // namespace Quorvel::Tillwick
