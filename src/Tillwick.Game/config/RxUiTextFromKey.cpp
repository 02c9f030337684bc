/*
 * Keeps a label in step with both its key and the language: either one changing looks the text up
 * again and writes it to the label.
 */
#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "RxUi/RxUiBaseComponent.h"
#include "Tillwick.Game/config/ILanguageService.h"
#include "Tillwick.Game/config/ILocalizationService.h"

namespace Quorvel::Tillwick {

namespace {

// Writes the text of a model's key into the text component beside it, in the current language.
class RxUiTextFromKey : public RxUiBaseComponent<IObservableStringReference> {
public:
    // Must run before Bind, which uses both pointers unchecked. Only addresses are kept, so the
    // services must outlive this component.
    void Init(const ILocalizationService& localization, const ILanguageService& language) {
        loc = &localization;
        languageService = &language;
    }
    static constexpr auto Injection = &RxUiTextFromKey::Init;

    void Bind(const Kiln::Stream<std::string>& keys) override {
        // CombineLatest sends nothing until both streams have a value. The initial true lets the
        // first key show its text without waiting for a language change; the value itself is
        // ignored.
        const auto languages = languageService->OnLanguageChanged().StartWith(true);
        const auto texts = Kiln::CombineLatest(
            keys, languages, [this](const std::string& key, bool) { return loc->Text(key); });
        auto& label = Need<Kiln::Text>();
        Add(texts.Subscribe([&label](const std::string& text) { label.SetText(text); }));
    }

private:
    const ILocalizationService* loc = nullptr;
    const ILanguageService* languageService = nullptr;
};
const Kiln::Listed<RxUiTextFromKey> listed;

} // namespace

} // namespace Quorvel::Tillwick
