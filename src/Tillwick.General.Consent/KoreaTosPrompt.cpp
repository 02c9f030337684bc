#include "Tillwick.General.Consent/KoreaTosPrompt.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.General.Consent/UIKoreaTOS.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static std::string KeyOf(KoreaConsentResults term) { return "Korea_Tos_" + Kiln::EnumText(term); }

std::vector<bool> KoreaTosPrompt::Answers() const {
    std::vector<bool> answers;
    for (const auto term : Kiln::EnumValues<KoreaConsentResults>())
        answers.push_back(_preferences.GetInt(KeyOf(term), 0) > 0);
    return answers;
}

bool KoreaTosPrompt::EnoughKoreanTosActivated(const std::vector<bool>& answers) {
    return std::ranges::all_of(Kiln::EnumValues<KoreaConsentResults>(), [&](KoreaConsentResults term) {
        return term == KoreaConsentResults::AdsConsent || answers[static_cast<std::size_t>(term)];
    });
}

Kiln::Stream<bool> KoreaTosPrompt::Ask() {
    auto& window = _instantiator.Instantiate("Windows/KoreaTOS");
    window.KeepAcrossScenes();
    auto& terms = *window.Get<UIKoreaTOS>();
    terms.SetAnswers(Answers());
    return terms.Answered.Map([this](const std::vector<bool>& answers) {
        Remember(answers);
        return true;
    });
}

void KoreaTosPrompt::Remember(const std::vector<bool>& answers) {
    for (const auto term : Kiln::EnumValues<KoreaConsentResults>())
        _preferences.SetInt(KeyOf(term), answers[static_cast<std::size_t>(term)]);
    _preferences.Save();
}

} // namespace Quorvel::Tillwick
