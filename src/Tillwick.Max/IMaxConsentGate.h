#pragma once

namespace Quorvel::Tillwick {

// Whether the ad network may run: it was started with what the player has agreed to.
class IMaxConsentGate {
public:
    virtual ~IMaxConsentGate() = default;
    virtual bool HasStarted() const = 0;
};

} // namespace Quorvel::Tillwick
