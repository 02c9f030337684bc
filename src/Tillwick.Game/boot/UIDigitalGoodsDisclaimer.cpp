/*
 * Opens the terms of service from a link. Init takes the address from the settings and derives
 * HasTerms from it, and Describe registers that flag and the click handler under the names by
 * which they can be found.
 */
#include "Tillwick.Game/boot/UIDigitalGoodsDisclaimer.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Error.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIDigitalGoodsDisclaimer> listed;

void UIDigitalGoodsDisclaimer::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIDigitalGoodsDisclaimer>(info)
        .Member("HasTerms", &UIDigitalGoodsDisclaimer::_hasTerms)
        .Operation("OnConsentUrlClicked", &UIDigitalGoodsDisclaimer::OnConsentUrlClicked);
}

void UIDigitalGoodsDisclaimer::Init(const GameSettings& settings) {
    _termsOfServiceURL = settings.TermsOfServiceURL;
    _hasTerms.Set(!_termsOfServiceURL.empty());
}

void UIDigitalGoodsDisclaimer::OnConsentUrlClicked(int buttonIndex) {
    // Only index 1 is accepted. Even 0 raises an error, so the link must be set up with a 1.
    if (buttonIndex != 1)
        throw Kiln::IndexError(
            "Invalid button index for UIDigitalGoodsDisclaimer.OnConsentUrlClicked (buttonIndex)");
    Kiln::ApplicationFacts::Current().openLink(_termsOfServiceURL);
}

} // namespace Quorvel::Tillwick
