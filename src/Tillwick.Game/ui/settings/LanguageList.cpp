/*
 * Fills the settings page with one button per supported language. At start it copies the button
 * template once for each and passes the copy its index, by which the button later finds its
 * language.
 */
#include "Tillwick.Game/ui/settings/LanguageList.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/texts/ILanguageService.h"
#include "Tillwick.Game/ui/settings/UILanguageButton.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<LanguageList> listed;

void LanguageList::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<LanguageList>(info).Field("Button", &LanguageList::_button);
}

void LanguageList::OnStart() {
    for (std::size_t index = 0; index < _language->SupportedLanguages().size(); ++index)
        _instantiator->Instantiate(_button, Object()).Get<UILanguageButton>()->Setup(static_cast<int>(index));
}

} // namespace Quorvel::Tillwick
