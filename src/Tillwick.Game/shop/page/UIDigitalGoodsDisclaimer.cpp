/*
 * Tells whether the settings contain an address for the terms, and opens that address when the
 * link is clicked.
 */
#include "Tillwick.Game/shop/page/UIDigitalGoodsDisclaimer.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Error.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIDigitalGoodsDisclaimer> listed;

void UIDigitalGoodsDisclaimer::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIDigitalGoodsDisclaimer>(info)
        .Member("HasTerms", &UIDigitalGoodsDisclaimer::HasTerms)
        .Operation("OnConsentUrlClicked", &UIDigitalGoodsDisclaimer::OnConsentUrlClicked);
}

Kiln::Stream<bool> UIDigitalGoodsDisclaimer::HasTerms() const {
    // This stream holds one value, taken from the settings at the time of the call.
    return Kiln::Just(!_settings->TermsOfServiceURL.empty());
}

void UIDigitalGoodsDisclaimer::OnConsentUrlClicked(int buttonIndex) {
    // The only index accepted is 1; with another one it throws before a link is opened.
    if (buttonIndex != 1)
        throw Kiln::IndexError(
            "Invalid button index for UIDigitalGoodsDisclaimer.OnConsentUrlClicked (buttonIndex)");
    Kiln::ApplicationFacts::Current().openLink(_settings->TermsOfServiceURL);
}

} // namespace Quorvel::Tillwick
