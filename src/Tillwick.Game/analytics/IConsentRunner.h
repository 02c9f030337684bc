#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Knows which consents the player's region asks for, and lets the player change them.
class IConsentRunner {
public:
    virtual ~IConsentRunner() = default;
    virtual Kiln::ReadOnlyProperty<bool> CmpRequiredForRegion() const = 0;
    // The Korean rules take the place of the others.
    virtual Kiln::ReadOnlyProperty<bool> KoreanConsentRequiredForRegion() const = 0;
    virtual void ShowCmpFromSettings() = 0;
};

} // namespace Quorvel::Tillwick
