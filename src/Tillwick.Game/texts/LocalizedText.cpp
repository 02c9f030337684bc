/*
 * Init finds the text component, subscribes to language changes and writes the first text. SetText
 * remembers its key and arguments, and Reapply prefers these to the described fields, so a key set
 * by code survives a language change.
 */
#include "Tillwick.Game/texts/LocalizedText.h"

#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<LocalizedText> listed;

void LocalizedText::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<LocalizedText>(info)
        .Field("DrivenFromCode", &LocalizedText::DrivenFromCode)
        .Field("key", &LocalizedText::key)
        .Field("args", &LocalizedText::args);
}

void LocalizedText::Init() {
    text = Get<Kiln::Text>();
    Add(languageService->OnLanguageChanged().Subscribe([this](bool) { Reapply(); }));
    Reapply();
}

void LocalizedText::SetText(std::string localeKey, std::vector<Kiln::FormatValue> localeArgs) {
    _lastKey = std::move(localeKey);
    _lastArgs = std::move(localeArgs);
    _hasApplied = true;
    text->SetText(localization->Text(_lastKey, _lastArgs));
}

void LocalizedText::Reapply() {
    if (!text) return;
    if (_hasApplied)
        SetText(_lastKey, _lastArgs);
    else if (!DrivenFromCode)
        SetText(key, {args.begin(), args.end()});
}

} // namespace Quorvel::Tillwick
