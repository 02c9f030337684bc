/*
 * Shows one language as a button and switches to it when clicked. Setup stores the index, which
 * both IsSpoken and OnSelectLanguage rely on, so it has to run before a click.
 */
#include "Tillwick.Game/ui/settings/UILanguageButton.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/texts/ILanguageService.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UILanguageButton> listed;

void UILanguageButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UILanguageButton>(info)
        .Field("language", &UILanguageButton::_language)
        .Field("Mark", &UILanguageButton::_mark)
        .Operation("OnSelectLanguage", &UILanguageButton::OnSelectLanguage);
}

void UILanguageButton::Setup(int languageIndex) {
    _languageIndex = languageIndex;
    // The index must be a valid position in SupportedLanguages().
    const auto& name = _lang->SupportedLanguages()[static_cast<std::size_t>(languageIndex)];
    _language->SetText(_texts->Text("Language." + name));
    _mark->SetActive(IsSpoken());
}

bool UILanguageButton::IsSpoken() const {
    return _lang->SupportedLanguages()[static_cast<std::size_t>(_languageIndex)] == _lang->Language();
}

void UILanguageButton::OnSelectLanguage() {
    // Clicks during a reload are dropped, so the language can't change halfway through it.
    if (_game->ReloadingMain) return;
    // Has to be read before the switch. Afterwards IsSpoken could compare the new language with
    // itself, and the reload would be skipped.
    const bool isChange = !IsSpoken();
    _lang->SelectLanguage(_languageIndex);
    _lang->ChangeLanguage(); // saves the choice even if the language stays the same
    if (isChange)
        _game->ReloadMain();
    else
        _uiState->MenuOpen.Set(Menu::Settings);
}

} // namespace Quorvel::Tillwick
