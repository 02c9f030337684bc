#pragma once

#include "Kiln/objects/Component.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

// The text beside purchases. Its links open our terms.
class UIDigitalGoodsDisclaimer : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void Init(const GameSettings& settings) { _termsOfServiceURL = settings.TermsOfServiceURL; }
    static constexpr auto Injection = &UIDigitalGoodsDisclaimer::Init;

    void OnConsentUrlClicked(int buttonIndex);

private:
    std::string _termsOfServiceURL;
};

} // namespace Quorvel::Tillwick
