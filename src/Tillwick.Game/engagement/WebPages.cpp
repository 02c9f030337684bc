/*
 * Hands a non-empty address to the application's openLink; otherwise it shows a dialog with
 * localized texts, where the page's name fills the gap in the text of testKey.
 */
#include "Tillwick.Game/engagement/WebPages.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/ISystemDialog.h"

namespace Quorvel::Tillwick {

void WebPages::Open(const std::string& address, const std::string& testKey, const std::string& name) const {
    if (!address.empty()) return Kiln::ApplicationFacts::Current().openLink(address);
    _dialog.Show({.title = _texts.Text("TestPage.Title"),
                  .message = _texts.Text(testKey, {name}),
                  .button = _texts.Text("Store.Ok")});
}

} // namespace Quorvel::Tillwick
