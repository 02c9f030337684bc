/*
 * Declares a component that gets its settings through Init, which Injection points to, and has
 * nothing to open before that.
 */
#pragma once

#include "Kiln/objects/Component.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

// The text beside purchases. Its links open our terms.
class UIDigitalGoodsDisclaimer : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    void Init(const GameSettings& settings);
    static constexpr auto Injection = &UIDigitalGoodsDisclaimer::Init;

    void OnConsentUrlClicked(int buttonIndex);

private:
    std::string _termsOfServiceURL;
    // Const fixes the property object, not its value, which Init still sets. It is false until
    // then.
    const Kiln::Property<bool> _hasTerms{false};
};

} // namespace Quorvel::Tillwick
