#pragma once

#include <string>

namespace Quorvel::Tillwick {

// Which terms of service a player has to accept.
class IConsentConfig {
public:
    virtual ~IConsentConfig() = default;
    virtual int GetMinimumAcceptedVersion() const = 0;
    virtual std::string GetTermsOfServiceURL() const = 0;
};

} // namespace Quorvel::Tillwick
