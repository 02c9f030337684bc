#pragma once

namespace Quorvel::Tillwick {

// Knows whether the ad network was started, which needs the player's consents.
class IMaxConsentGate {
public:
    virtual ~IMaxConsentGate() = default;
    virtual bool HasStarted() const = 0;
};

} // namespace Quorvel::Tillwick
