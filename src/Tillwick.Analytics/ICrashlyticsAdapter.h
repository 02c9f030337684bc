#pragma once

#include <string>

namespace Quorvel::Tillwick {

// The only interface to the partner that collects crash reports. What it is told here is part of the next
// report.
class ICrashlyticsAdapter {
public:
    virtual ~ICrashlyticsAdapter() = default;
    virtual void SetUserId(const std::string& id) = 0;
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
    virtual void Log(const std::string& line) = 0;
};

} // namespace Quorvel::Tillwick
