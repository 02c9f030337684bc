#pragma once

#include <string>

namespace Quorvel::Tillwick {

// The one door to the partner who collects crashes. What it is told here goes with the next of them.
class ICrashlyticsAdapter {
public:
    virtual ~ICrashlyticsAdapter() = default;
    virtual void SetUserId(const std::string& id) = 0;
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
    virtual void Log(const std::string& line) = 0;
};

} // namespace Quorvel::Tillwick
