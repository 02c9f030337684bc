#pragma once

#include "Tillwick.Game/analytics/IConsentRunner.h"

namespace Quorvel::Tillwick {

// The game has nothing that needs a consent.
class NoConsent : public IConsentRunner {
public:
    Kiln::ReadOnlyProperty<bool> CmpRequiredForRegion() const override { return _isRequired; }
    Kiln::ReadOnlyProperty<bool> KoreanConsentRequiredForRegion() const override { return _isRequired; }
    void ShowCmpFromSettings() override {}

private:
    Kiln::Property<bool> _isRequired{false};
};

} // namespace Quorvel::Tillwick
