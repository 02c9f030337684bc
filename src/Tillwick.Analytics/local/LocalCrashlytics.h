/*
 * Passes each crash report call on to PartnerReports under one partner name. It keeps no state and
 * asks for no consent, so its calls may come in any order.
 */
#pragma once

#include "Tillwick.Analytics/ICrashlyticsAdapter.h"
#include "Tillwick.Analytics/local/PartnerReports.h"

namespace Quorvel::Tillwick {

// The crash reports of a build without a partner for them.
class LocalCrashlytics : public ICrashlyticsAdapter {
public:
    explicit LocalCrashlytics(PartnerReports& reports) : _reports(reports) {}

    void SetUserId(const std::string& id) override { Write("SetUserId", id); }
    void SetCustomKey(const std::string& key, const std::string& value) override {
        // The key becomes the field name, so the key "level" with the value "7" gives {"level":
        // "7"}.
        Write("SetCustomKey", Kiln::Json::Object({{key, value}}));
    }
    void Log(const std::string& line) override { Write("Log", line); }

private:
    void Write(std::string_view call, const Kiln::Json& parameters) {
        _reports.Write("Crashlytics", call, parameters);
    }

    PartnerReports& _reports;
};

} // namespace Quorvel::Tillwick
