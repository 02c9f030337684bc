#include "Kiln/canvas/Text.h"
#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "RxUi/RxUiBaseComponent.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/texts/ILanguageService.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

namespace {

// Writes the text of a model's key into the text component beside it, in the current language.
class RxUiTextFromKey : public RxUiBaseComponent<IObservableStringReference> {
public:
    void Bind(const Kiln::Stream<std::string>& keys) override {
        const auto languages = languageService->OnLanguageChanged().StartWith(true);
        const auto texts = Kiln::CombineLatest(
            keys, languages, [this](const std::string& key, bool) { return loc->Text(key); });
        Add(RXExt::SubscribeToText(texts, Need<Kiln::Text>()));
    }

private:
    Kiln::Need<const ILocalizationService> loc{*this};
    Kiln::Need<const ILanguageService> languageService{*this};
};
const Kiln::Listed<RxUiTextFromKey> listed;

} // namespace

} // namespace Quorvel::Tillwick
