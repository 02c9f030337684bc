#pragma once

#include "Kiln/canvas/Text.h"
#include "Tillwick.Game/texts/ILanguageService.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

// Writes the text of a key into the text component beside it, again whenever the language changes.
class LocalizedText : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(); // called at injection, because code also writes into hidden texts
    static constexpr auto Injection = &LocalizedText::Init;

    // Shows the text of another key from now on.
    void SetText(std::string localeKey, std::vector<Kiln::FormatValue> localeArgs = {});
    // Writes the text again, in the current language.
    void Reapply();

    Kiln::Text* GetTextObject() const { return text.Get(); }
    void SetTextObject(Kiln::Text& target) { text = target; }

    bool DrivenFromCode = false; // leaves the text alone until code sets a key
    std::string key;
    std::vector<std::string> args;

private:
    Kiln::Need<const ILocalizationService> localization{*this};
    Kiln::Need<const ILanguageService> languageService{*this};
    Kiln::Ref<Kiln::Text> text;
    bool _hasApplied = false;
    std::string _lastKey;
    std::vector<Kiln::FormatValue> _lastArgs;
};

} // namespace Quorvel::Tillwick
