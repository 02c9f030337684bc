#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Reports each step of an uninstall token: "capture", then "dispatch" to the partner.
class IUninstallTelemetry {
public:
    virtual ~IUninstallTelemetry() = default;
    virtual void TokenEvent(const std::string& stage, bool success) = 0;
};

} // namespace Quorvel::Tillwick
